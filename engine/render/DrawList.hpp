// What is to be drawn: quads and meshes in any order, sorted and merged into few draw calls by the renderer.
//
//     list.SetClip(viewport);                        // holds for all that follows
//     std::span<Vertex> corners = list.AddQuads(1);  // fill in all of each vertex: they hold leftovers
//     list.AddMesh(vertices, indices);
//
// A list may be kept and drawn again as it is; its vertices may be changed afterwards through GetVertices.
#pragma once

#include "engine/render/FrameList.hpp"
#include "engine/render/Vertex.hpp"

#include <cstddef>
#include <limits>
#include <optional>
#include <span>
#include <vector>

class Material;

class DrawList
{
public:
    // Empties it, and keeps its memory. Order, clip and material are as in a new list.
    void Clear();

    // Higher orders are drawn over lower ones; within one order, what was added later.
    void SetOrder(std::uint64_t order) { _order = order; }
    std::uint64_t GetOrder() const { return _order; }
    // Only what lies inside this box, in the list's units, is seen.
    void SetClip(const std::optional<Rect>& clip);
    const std::optional<Rect>& GetClip() const { return _looks[_look].clip; }
    // Nothing for what lies on the atlas pages. The material outlives the list's use.
    void SetMaterial(const Material* material)
    {
        if (material != GetMaterial())
            SetLook({material, GetClip()});
    }
    const Material* GetMaterial() const { return _looks[_look].material; }

    // Room for quads: bottom left, top left, top right, bottom right of each. Valid until more is added.
    std::span<Vertex> AddQuads(std::size_t count)
    {
        if (count == 0)
            return {};
        const auto quads = static_cast<std::uint32_t>(count);
        if (Piece* const last = IsEmpty() ? nullptr : _pieces.end() - 1;
            last && last->order == _order && last->look == _look && last->quads > 0)
            last->quads += quads;
        else
            *_pieces.Add(1) = {_order, static_cast<std::uint32_t>(_vertices.Count()), _look, quads};
        return {_vertices.Add(count * 4), count * 4};
    }
    // Three indices for each triangle, counted from the first of these vertices.
    std::span<Vertex> AddMesh(std::size_t vertexCount, std::span<const std::uint32_t> indices);
    std::span<Vertex> AddMesh(std::span<const Vertex> vertices, std::span<const std::uint32_t> indices);

    std::size_t CountVertices() const { return _vertices.Count(); }
    std::span<Vertex> GetVertices() { return {_vertices.begin(), _vertices.end()}; }
    std::span<const Vertex> GetVertices() const { return {_vertices.begin(), _vertices.end()}; }
    bool IsEmpty() const { return _pieces.Count() == 0; }
    // The same number for lists that look alike, while the atlas pages stay as they are. None with a material, since
    // that may change by itself.
    std::optional<std::uint64_t> MakeSeal() const;

    // For the renderer: the few calls that draw the list.
    struct Look
    {
        const Material* material = nullptr;
        std::optional<Rect> clip;
        bool operator==(const Look&) const = default;
    };
    struct Batch
    {
        Look look;
        std::size_t firstIndex, indexCount;
        float plainArea; // above 0, nothing in it has a picture
    };
    std::size_t CountIndices() const { return (_vertices.Count() - _meshVertexCount) / 4 * 6 + _meshIndices.size(); }
    // Writes the triangles in drawing order; the list's vertices begin at number `firstVertex`. Valid until it changes.
    // Colour without a picture, which has the texture `white`, is drawn in a third of the time if it has a call of its
    // own: from so much area on.
    std::span<const Batch> WriteIndices(std::uint32_t* to, std::uint32_t firstVertex, TexturePoint white = {},
                                        float leastPlainArea = std::numeric_limits<float>::infinity());

private:
    // What was added together. Small, since it is sorted.
    struct Piece
    {
        std::uint64_t order;
        std::uint32_t first; // vertex of its quads, or number of its mesh
        std::uint32_t look : 12;
        std::uint32_t quads : 20; // 0 for a mesh
    };
    struct Mesh
    {
        std::uint32_t firstVertex, firstIndex, indexCount;
    };

    void SetLook(const Look& look);
    void Sort();

    FrameList<Vertex> _vertices;
    FrameList<Piece> _pieces, _sorting;
    std::vector<Mesh> _meshes;
    std::vector<std::uint32_t> _meshIndices;
    std::size_t _meshVertexCount = 0;
    std::vector<Look> _looks{Look()};
    std::vector<Batch> _batches;
    std::uint64_t _order = 0;
    std::uint32_t _look = 0;
};
