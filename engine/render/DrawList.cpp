#include "engine/render/DrawList.hpp"

#include "engine/base/Hash.hpp"

#include <algorithm>
#include <numeric>

namespace
{
// Of what has no picture; 0 if it has one.
float FindPlainArea(const Vertex* vertices, std::span<const std::uint32_t> triangles, TexturePoint white)
{
    float twice = std::numeric_limits<float>::min();
    for (std::size_t i = 0; i < triangles.size(); i += 3)
    {
        const Vertex* const corners[] = {vertices + triangles[i], vertices + triangles[i + 1],
                                         vertices + triangles[i + 2]};
        for (const Vertex* const corner : corners)
            if (corner->texture != white || corner->page != 0 || corner->edge != 0)
                return 0;
        twice += std::abs(Cross(corners[1]->at - corners[0]->at, corners[2]->at - corners[0]->at));
    }
    return twice / 2;
}
} // namespace

void DrawList::Clear()
{
    _vertices.Clear();
    _pieces.Clear();
    _meshes.clear();
    _meshIndices.clear();
    _meshVertexCount = 0;
    _looks.assign(1, Look());
    _order = 0;
    _look = 0;
}

void DrawList::SetClip(const std::optional<Rect>& clip)
{
    SetLook({_looks[_look].material, clip});
}

void DrawList::SetLook(const Look& look)
{
    const auto found = std::find(_looks.begin(), _looks.end(), look);
    _look = static_cast<std::uint32_t>(found - _looks.begin());
    if (found == _looks.end())
        _looks.push_back(look);
}

std::span<Vertex> DrawList::AddMesh(std::size_t vertexCount, std::span<const std::uint32_t> indices)
{
    if (vertexCount == 0 || indices.empty())
        return {};
    *_pieces.Add(1) = {_order, static_cast<std::uint32_t>(_meshes.size()), _look, 0};
    _meshes.push_back({static_cast<std::uint32_t>(_vertices.Count()), static_cast<std::uint32_t>(_meshIndices.size()),
                       static_cast<std::uint32_t>(indices.size())});
    _meshVertexCount += vertexCount;
    _meshIndices.insert(_meshIndices.end(), indices.begin(), indices.end());
    return {_vertices.Add(vertexCount), vertexCount};
}

std::span<Vertex> DrawList::AddMesh(std::span<const Vertex> vertices, std::span<const std::uint32_t> indices)
{
    const auto added = AddMesh(vertices.size(), indices);
    std::copy_n(vertices.begin(), added.size(), added.begin());
    return added;
}

std::optional<std::uint64_t> DrawList::MakeSeal() const
{
    std::uint64_t seal = _looks.size();
    for (const Look& look : _looks)
    {
        if (look.material)
            return std::nullopt;
        const Rect clip = look.clip.value_or(Rect{{1, 1}, {0, 0}});
        seal = seal * 31 + HashOf(std::as_bytes(std::span(&clip, 1)));
    }
    for (const auto part : {std::as_bytes(GetVertices()), std::as_bytes(std::span(_pieces.begin(), _pieces.end())),
                            std::as_bytes(std::span(_meshes)), std::as_bytes(std::span(_meshIndices))})
        seal = seal * 31 + HashOf(part);
    return seal;
}

// By order, keeping what has the same order as it was added. Sorts by one byte after another, from the lowest: only
// those in which the orders differ, which are few.
void DrawList::Sort()
{
    const auto isBelow = [](const Piece& a, const Piece& b) {
        return a.order < b.order;
    };
    if (std::is_sorted(_pieces.begin(), _pieces.end(), isBelow))
        return;

    std::uint64_t differing = 0;
    for (const Piece& piece : _pieces)
        differing |= piece.order ^ _pieces.begin()->order;
    _sorting.Clear();
    _sorting.Add(_pieces.Count());
    for (int shift = 0; shift < 64; shift += 8)
    {
        if ((differing >> shift & 255) == 0)
            continue;
        std::uint32_t places[256] = {};
        for (const Piece& piece : _pieces)
            ++places[piece.order >> shift & 255];
        std::exclusive_scan(std::begin(places), std::end(places), places, 0u);
        Piece* const to = _sorting.begin();
        for (const Piece& piece : _pieces)
            to[places[piece.order >> shift & 255]++] = piece;
        std::swap(_pieces, _sorting);
    }
}

std::span<const DrawList::Batch> DrawList::WriteIndices(std::uint32_t* to, std::uint32_t firstVertex,
                                                        TexturePoint white, float leastPlainArea)
{
    Sort();
    _batches.clear();
    const std::uint32_t* const start = to;
    const auto countWritten = [&] {
        return static_cast<std::size_t>(to - start);
    };
    int look = -1;
    float plainArea = 0; // of the last batch
    const auto endBatch = [&] {
        if (_batches.empty())
            return;
        _batches.back().indexCount = countWritten() - _batches.back().firstIndex;
        _batches.back().plainArea = plainArea;
    };
    const auto goOn = [&](int nextLook, float nextArea) {
        if (nextLook == look && (nextArea > 0) == (plainArea > 0))
            return void(plainArea += nextArea);
        if (nextLook == look && std::max(nextArea, plainArea) < leastPlainArea)
            return void(plainArea = 0);
        endBatch();
        look = nextLook;
        plainArea = nextArea;
        _batches.push_back({_looks[static_cast<std::size_t>(look)], countWritten(), 0, 0});
    };
    for (const Piece& piece : _pieces)
    {
        if (piece.quads > 0)
            for (std::uint32_t quad = 0, corner = firstVertex + piece.first; quad < piece.quads; ++quad, corner += 4)
            {
                constexpr std::uint32_t Triangles[] = {0, 1, 2, 0, 2, 3};
                const Vertex* const corners = _vertices.begin() + piece.first + quad * 4;
                const float area = corners->texture == white ? FindPlainArea(corners, Triangles, white) : 0;
                if (area > 0 || plainArea > 0 || piece.look != look)
                    goOn(piece.look, area);
                to[0] = to[3] = corner;
                to[1] = corner + 1;
                to[2] = to[4] = corner + 2;
                to[5] = corner + 3;
                to += 6;
            }
        else
        {
            const Mesh& mesh = _meshes[piece.first];
            goOn(piece.look, FindPlainArea(_vertices.begin() + mesh.firstVertex,
                                           std::span(_meshIndices).subspan(mesh.firstIndex, mesh.indexCount), white));
            for (std::uint32_t i = 0; i < mesh.indexCount; ++i)
                *to++ = firstVertex + mesh.firstVertex + _meshIndices[mesh.firstIndex + i];
        }
    }
    endBatch();
    return _batches;
}
