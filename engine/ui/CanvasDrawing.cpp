#include "engine/ui/CanvasDrawing.hpp"

#include "engine/ui/Canvas.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/RectMask.hpp"

namespace
{
// Letters, outlines and shadows may reach this far out of their rectangle, in units of the canvas.
constexpr float Overhang = 64;

void Put(std::span<Vertex> to, const UiMesh& mesh, const Affine& place, const GroupLook& look)
{
    // A half float's bits grow by 1024 when its value doubles.
    const float scale = std::sqrt(std::abs(place.x.x * place.y.y - place.x.y * place.y.x));
    const int reachStep = scale > 0 ? static_cast<int>(std::log2(scale) * 1024) : 0;
    const int opacity = static_cast<int>(look.alpha * 256);
    for (std::size_t i = 0; i < to.size(); ++i)
    {
        Vertex vertex = mesh.vertices[i];
        vertex.at = place * vertex.at;
        vertex.colour.a = static_cast<std::uint8_t>(vertex.colour.a * opacity >> 8);
        if (vertex.edge > 0)
            vertex.fieldReach = static_cast<std::uint16_t>(std::clamp(vertex.fieldReach + reachStep, 1, 0x7BFF));
        to[i] = vertex;
    }
    if (look.ChangesColours())
        look.ChangeColours(to);
}
} // namespace

// --- what there is

void CanvasDrawing::Collect(std::span<Canvas* const> canvases)
{
    _items.clear();
    _groups.assign(1, Group());
    _clips.assign(1, Clip());
    _isComplete = false;
    for (const Canvas* canvas : canvases)
        Visit(canvas->GetObject(), {canvas, 0});
    std::stable_sort(_items.begin(), _items.end(), [](const Item& a, const Item& b) { return a.order < b.order; });
}

void CanvasDrawing::Visit(const GameObject& object, Surroundings around)
{
    if (!object.IsActive() || object.IsDying())
        return;
    Graphic* graphic = nullptr;
    bool isMask = false;
    for (Component* component : object.GetComponents())
    {
        if (!component->IsRunning())
            continue;
        const ComponentClass& kind = component->GetClass();
        if (auto* const found = kind.As<Graphic>(*component))
            graphic = found;
        else if (const auto* canvas = kind.As<Canvas>(*component))
            around.order = canvas->GetOrder().value_or(around.order);
        else if (const auto* group = kind.As<CanvasGroup>(*component))
        {
            _groups.push_back({group, around.group, {}});
            around.group = static_cast<std::uint32_t>(_groups.size() - 1);
        }
        else if (const auto* mask = kind.As<RectMask>(*component))
        {
            _clips.push_back({mask, around.clip, {}});
            isMask = true;
        }
    }
    if (graphic)
    {
        Item& item = _items.emplace_back();
        item.graphic = graphic;
        item.canvas = around.canvas;
        item.order = around.order;
        item.group = around.group;
        item.clip = graphic->IsMaskable() ? around.clip : 0;
        if (graphic->_mesh.isProvisional) // its pictures may have come while it was away
            graphic->MarkVerticesDirty();
    }
    if (isMask)
        around.clip = static_cast<std::uint32_t>(_clips.size() - 1);
    for (const GameObject* child : object.GetChildren())
        Visit(*child, around);
}

// --- how it looks now

DrawList& CanvasDrawing::Update(const Rect& view, float pixelsPerUnit, TexturePoint white)
{
    for (Group& group : _groups)
        if (group.group)
            group.look = group.group->GetLook().Within(_groups[group.parent].look);
    _view = view;
    UpdateClips();
    for (Item& item : _items)
        _isComplete = UpdateItem(item, pixelsPerUnit, white) && _isComplete;
    if (!_isComplete)
        Refill();
    _isComplete = true;
    return _list;
}

void CanvasDrawing::UpdateClips()
{
    for (Clip& clip : _clips)
    {
        const Rect box =
            clip.mask ? clip.mask->GetRectTransform().GetWorldBox().Shared(_clips[clip.parent].box) : _view;
        _isComplete = _isComplete && box == clip.box;
        clip.box = box;
    }
}

bool CanvasDrawing::IsInSight(const Item& item, float scale) const
{
    const Rect& clip = _clips[item.clip].box;
    return scale > 0 && !clip.IsEmpty() &&
           item.graphic->GetRectTransform().GetWorldBox().Grown(Overhang * scale).Overlaps(clip);
}

// Writes its vertices anew where they are. False if they need another place in the list.
bool CanvasDrawing::UpdateItem(Item& item, float pixelsPerUnit, TexturePoint white)
{
    Graphic& graphic = *item.graphic;
    const Affine& place = graphic.GetObject().GetAffine();
    GroupLook look = _groups[item.group].look;
    if (graphic.KeepsColour())
        look = {look.alpha, {}, {}};
    if (_isComplete && !graphic._isChanged && place == item.place && look == item.look)
        return true;

    graphic._isChanged = false;
    const bool wasShown = std::exchange(item.isShown, false);
    item.place = place;
    item.look = look;
    const float scale = item.canvas->GetScaleFactor();
    item.isShown = look.alpha > 0 && IsInSight(item, scale);
    if (!item.isShown)
        return !wasShown;

    const bool isNew = graphic.Fill(white, scale * pixelsPerUnit, _pictures);
    const UiMesh& mesh = graphic._mesh;
    const bool fits = _isComplete && wasShown && mesh.vertices.size() == item.vertexCount &&
                      graphic._material == item.material && !(isNew && !mesh.indices.empty());
    item.material = graphic._material;
    if (fits)
        Put(_list.GetVertices().subspan(item.firstVertex, item.vertexCount), mesh, place, look);
    return fits;
}

void CanvasDrawing::Refill()
{
    _list.Clear();
    for (Item& item : _items)
    {
        item.firstVertex = static_cast<std::uint32_t>(_list.CountVertices());
        Add(item, _list);
        item.vertexCount = static_cast<std::uint32_t>(_list.CountVertices()) - item.firstVertex;
    }
}

void CanvasDrawing::Add(const Item& item, DrawList& list) const
{
    const UiMesh& mesh = item.graphic->_mesh;
    if (!item.isShown || mesh.vertices.empty())
        return;
    list.SetMaterial(item.material);
    list.SetClip(item.clip > 0 ? std::optional(_clips[item.clip].box) : std::nullopt);
    Put(mesh.indices.empty() ? list.AddQuads(mesh.vertices.size() / 4)
                             : list.AddMesh(mesh.vertices.size(), mesh.indices),
        mesh, item.place, item.look);
}

Rect CanvasDrawing::FindSolidBox() const
{
    Rect largest;
    for (const Item& item : _items)
    {
        const bool isTurned = item.place.x.y != 0 || item.place.y.x != 0;
        if (!item.isShown || item.look.alpha < 1 || isTurned || item.graphic->_hasEffect)
            continue;
        const Rect own = item.graphic->GetSolidBox();
        const Rect box = own.IsEmpty() ? own : item.place.Around(own).Shared(_clips[item.clip].box);
        if (!box.IsEmpty() && box.GetWidth() * box.GetHeight() > largest.GetWidth() * largest.GetHeight())
            largest = box;
    }
    return largest;
}

void CanvasDrawing::AddTo(DrawList& list) const
{
    for (const Item& item : _items)
        Add(item, list);
    list.SetMaterial(nullptr);
    list.SetClip(std::nullopt);
}

void CanvasDrawing::Forget(bool isOnlyProvisional)
{
    if (!isOnlyProvisional)
        ++_pictures; // whoever is not there now learns of it when he is back
    for (Item& item : _items)
        if (!isOnlyProvisional || item.graphic->_mesh.isProvisional)
            item.graphic->MarkVerticesDirty();
}

// --- ahead of the first frame

std::vector<Ref<Graphic>> CanvasDrawing::FindWithin(const GameObject& object)
{
    UpdateClips();
    std::vector<Ref<Graphic>> found;
    for (const Item& item : _items)
        if (item.graphic->GetObject().IsWithin(object) && IsInSight(item, item.canvas->GetScaleFactor()))
            found.emplace_back(item.graphic);
    return found;
}

std::size_t CanvasDrawing::Prepare(Graphic& graphic, TexturePoint white, std::vector<Sprite*>& unpainted)
{
    const auto* const canvas = graphic.GetObject().FindInParents<Canvas>();
    if (!canvas)
        return 0;
    graphic._mesh.awaited = &unpainted;
    graphic.Fill(white, canvas->GetScaleFactor(), _pictures);
    graphic._mesh.awaited = nullptr;
    return graphic._mesh.vertices.size();
}

// --- touches

bool CanvasDrawing::BlocksHits(std::uint32_t group) const
{
    for (; group > 0; group = _groups[group].parent)
        if (!_groups[group].group->BlocksHits())
            return false;
    return true;
}

void CanvasDrawing::FindAt(Vector2 point, std::vector<GameObject*>& found)
{
    UpdateClips();
    for (auto item = _items.rbegin(); item != _items.rend(); ++item)
        if (item->graphic->IsTouchTarget() && BlocksHits(item->group) && _clips[item->clip].box.Contains(point) &&
            item->graphic->IsHit(point))
            found.push_back(&item->graphic->GetObject());
}
