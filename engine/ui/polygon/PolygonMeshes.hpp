// The triangles of rounded polygons. Polygons of one look and size share them, so that a list full of equal cells
// builds one. Edges are smooth because their last band fades out; no shader is needed for it.
#pragma once

#include "engine/ui/polygon/PolygonLook.hpp"

#include <memory>
#include <unordered_map>

struct PolygonLook
{
    const BodySettings& body;
    const ReliefSettings& relief;
    const StrokeSettings& stroke;
    const ShadowSettings& shadow;
    const ArcSettings& arcs;
    const std::vector<PolygonCorner>& corners;
};

struct PolygonMesh
{
    struct Point
    {
        Vector2 at; // from the middle of the rectangle
        Colour colour;
        bool isOfFace = false; // where a picture shows: not on the line, the lip and the shadow
    };
    std::vector<Point> points;
    std::vector<std::uint32_t> indices; // three for each triangle
};

class PolygonMeshes
{
public:
    // It is kept for as long as somebody holds it.
    std::shared_ptr<const PolygonMesh> Get(const PolygonLook& look, Vector2 size);

    // Those that are held now.
    std::size_t Count() const;

private:
    // All numbers that the mesh depends on; nothing of a part that is off.
    using Key = std::vector<float>;
    struct Hash
    {
        std::size_t operator()(const Key& key) const;
    };

    std::unordered_map<Key, std::weak_ptr<const PolygonMesh>, Hash> _meshes;
    std::size_t _cleanAt = 64; // so many entries: then those nobody holds are dropped
};
