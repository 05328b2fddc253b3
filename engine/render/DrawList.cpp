#include "engine/render/DrawList.hpp"

#include <algorithm>

void DrawList::Clear()
{
    _vertexCount = 0;
    _pieces.clear();
    _meshes.clear();
    _meshIndices.clear();
    _looks.assign(1, Look());
    _order = 0;
    _look = 0;
}

void DrawList::SetClip(const std::optional<Rect>& clip)
{
    SetLook({_looks[_look].material, clip});
}

void DrawList::SetMaterial(const Material* material)
{
    SetLook({material, _looks[_look].clip});
}

void DrawList::SetLook(const Look& look)
{
    const auto found = std::find(_looks.begin(), _looks.end(), look);
    _look = static_cast<std::uint16_t>(found - _looks.begin());
    if (found == _looks.end())
        _looks.push_back(look);
}

std::span<Vertex> DrawList::AddVertices(std::size_t count)
{
    const std::size_t first = _vertexCount;
    _vertexCount += count;
    if (_vertexCount > _vertices.size())
        _vertices.resize(std::max(_vertexCount, _vertices.size() * 2));
    return {&_vertices[first], count};
}

std::span<Vertex> DrawList::AddQuads(std::size_t count)
{
    if (count == 0)
        return {};
    const auto first = static_cast<std::uint32_t>(_vertexCount);
    for (std::size_t left = count; left > 0;)
    {
        const auto quads = static_cast<std::uint16_t>(std::min<std::size_t>(left, 65535));
        const auto at = static_cast<std::uint32_t>(first + (count - left) * 4);
        Piece* const last = _pieces.empty() ? nullptr : &_pieces.back();
        if (last && last->quads != 0 && last->quads + quads <= 65535 && last->order == _order && last->look == _look &&
            last->first + last->quads * 4u == at)
            last->quads += quads;
        else
            _pieces.push_back({_order, at, _look, quads});
        left -= quads;
    }
    return AddVertices(count * 4);
}

std::span<Vertex> DrawList::AddMesh(std::size_t vertexCount, std::span<const std::uint32_t> indices)
{
    if (vertexCount == 0 || indices.empty())
        return {};
    _pieces.push_back({_order, static_cast<std::uint32_t>(_meshes.size()), _look, 0});
    _meshes.push_back({static_cast<std::uint32_t>(_vertexCount), static_cast<std::uint32_t>(_meshIndices.size()),
                       static_cast<std::uint32_t>(indices.size())});
    _meshIndices.insert(_meshIndices.end(), indices.begin(), indices.end());
    return AddVertices(vertexCount);
}

std::span<Vertex> DrawList::AddMesh(std::span<const Vertex> vertices, std::span<const std::uint32_t> indices)
{
    const auto added = AddMesh(vertices.size(), indices);
    std::copy_n(vertices.begin(), added.size(), added.begin());
    return added;
}

DrawList::Arrangement DrawList::Arrange()
{
    const auto isBelow = [](const Piece& a, const Piece& b) {
        return a.order < b.order;
    };
    if (!std::is_sorted(_pieces.begin(), _pieces.end(), isBelow))
        std::stable_sort(_pieces.begin(), _pieces.end(), isBelow);

    _indices.clear();
    _batches.clear();
    int look = -1;
    for (const Piece& piece : _pieces)
    {
        if (piece.look != look)
        {
            look = piece.look;
            _batches.push_back({_looks[piece.look], static_cast<std::uint32_t>(_indices.size()), 0});
        }
        if (piece.quads == 0)
        {
            const Mesh& mesh = _meshes[piece.first];
            for (std::uint32_t i = 0; i < mesh.indexCount; ++i)
                _indices.push_back(mesh.firstVertex + _meshIndices[mesh.firstIndex + i]);
        }
        for (std::uint32_t corner = piece.first; corner < piece.first + piece.quads * 4u; corner += 4)
            _indices.insert(_indices.end(), {corner, corner + 1, corner + 2, corner, corner + 2, corner + 3});
        _batches.back().indexCount = static_cast<std::uint32_t>(_indices.size()) - _batches.back().firstIndex;
    }
    return {_indices, _batches};
}
