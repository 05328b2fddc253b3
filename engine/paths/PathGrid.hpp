// Where in a level one can walk: square cells that are free or blocked. Made from the level's solid scenery, with room
// for the body of whoever walks.
//
//     PathGrid grid(level.GetBounds(), 0.5f);
//     grid.BlockScenery(world, MaskOf(Layer::Obstacles, Layer::Water), 0.4f);
#pragma once

#include "engine/scene/Layers.hpp"
#include "engine/scene/World.hpp"

#include <optional>
#include <span>
#include <vector>

struct ColliderPiece;

class PathGrid
{
public:
    PathGrid() : PathGrid({{0, 0}, {1, 1}}, 1) {}
    // All free. World units.
    PathGrid(const Rect& area, float cellSize);

    // Blocks whatever is nearer than `clearance` to a solid collider without a moving Body.
    void BlockScenery(const World& world, LayerMask layers, float clearance);
    // The same for parts only, where scenery came, went or moved. What was blocked by hand there is free again.
    void Renew(const World& world, LayerMask layers, float clearance, std::span<const Rect> parts);
    // By hand.
    void Block(const Rect& part) { Set(part, false); }
    void Free(const Rect& part) { Set(part, true); }

    bool IsFree(Vector2 place) const { return _free[CellAt(place)]; }
    // Whether one can walk from one to the other in a straight line.
    bool IsClear(Vector2 from, Vector2 to) const;
    // The place itself if it is free, else the nearest that is. None if all is blocked.
    std::optional<Vector2> FindNearest(Vector2 place) const;
    // Whether a way leads from one to the other, or between the free places nearest to them.
    bool AreConnected(Vector2 a, Vector2 b) const;

    // --- for searches. Around the grid lies a border of blocked cells, so that every free cell has all neighbours.
    using Cell = std::uint32_t;
    static constexpr Cell NoCell = 0;

    Cell CellAt(Vector2 place) const { return RowAt(place.y) * _width + ColumnAt(place.x); } // inside the border
    Vector2 GetMiddle(Cell cell) const;
    std::uint32_t GetWidth() const { return _width; }
    std::size_t GetCellCount() const { return _free.size(); }
    bool IsFreeCell(Cell cell) const { return _free[cell]; }
    // The free cell nearest to a place; of those that a way leads to from another free one.
    Cell FindFree(Vector2 place) const { return FindIn(AnyRegion, place); }
    Cell FindReachable(Vector2 place, Cell from) const { return FindIn(RegionOf(from), place); }

private:
    static constexpr std::uint32_t AnyRegion = 0;

    void Set(const Rect& part, bool isFree);
    void BlockIn(std::span<const Rect> parts, const World& world, LayerMask layers, float clearance);
    void Block(const ColliderPiece& piece, float clearance, const Rect& part);
    Cell FindIn(std::uint32_t region, Vector2 place) const;
    std::uint32_t RegionOf(Cell cell) const;
    void FindRegions() const;
    void Join(std::uint32_t one, std::uint32_t other) const;
    Cell ColumnAt(float x) const { return Within((x - _corner.x) / _cellSize, _width); }
    Cell RowAt(float y) const { return Within((y - _corner.y) / _cellSize, _height); }
    static Cell Within(float cells, std::uint32_t count)
    {
        return static_cast<Cell>(std::clamp(cells, 1.0f, static_cast<float>(count) - 1.5f));
    }

    Vector2 _corner;
    float _cellSize;
    std::uint32_t _width, _height; // in cells, with the border
    std::vector<std::uint8_t> _free;
    // What is connected; found when first asked for. Free cells side by side have one number, from 1. The numbers of a
    // region all lead to its lowest.
    mutable std::vector<std::uint32_t> _numbers, _regions;
};
