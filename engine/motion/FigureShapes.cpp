#include "engine/motion/FigureShapes.hpp"

#include "engine/base/Json.hpp"
#include "engine/platform/Files.hpp"
#include "engine/render/Sprite.hpp"

namespace
{
// From the file's units to the world's; then each part finds what it hangs on.
void Prepare(FigureShape& shape, Problems& problems)
{
    for (FigureShape::Part& part : shape.parts)
    {
        part.joint = part.joint / Sprite::SvgUnits * Vector2(1, -1);
        part.turn = -part.turn;
        part.isLimb = part.name.find("leg") != std::string::npos || part.name.find("arm") != std::string::npos;
        part.parentPlace = shape.Find(part.parent);
        if (part.parentPlace < 0 && !part.parent.empty())
            problems.Fail("the part \"" + part.name + "\" hangs on \"" + part.parent + "\", which is missing");
    }
    std::vector<bool> isPlaced(shape.parts.size());
    for (std::size_t round = 0; round < shape.parts.size() && shape.parentsFirst.size() < shape.parts.size(); ++round)
        for (std::size_t i = 0; i < shape.parts.size(); ++i)
            if (const int parent = shape.parts[i].parentPlace;
                !isPlaced[i] && (parent < 0 || isPlaced[static_cast<std::size_t>(parent)]))
            {
                isPlaced[i] = true;
                shape.parentsFirst.push_back(static_cast<int>(i));
            }
    if (shape.parentsFirst.size() < shape.parts.size())
        problems.Fail("parts hang on each other in a circle");
}
} // namespace

int FigureShape::Find(std::string_view part) const
{
    for (std::size_t i = 0; i < parts.size(); ++i)
        if (parts[i].name == part)
            return static_cast<int>(i);
    return -1;
}

void FigureShape::Part::Describe(Fields<Part>& fields)
{
    fields.Add<&Part::name>("name", NotEmpty());
    fields.Add<&Part::sprite>("sprite");
    fields.Add<&Part::parent>("parent");
    fields.Add<&Part::joint>("joint");
    fields.Add<&Part::turn>("turn");
    fields.Add<&Part::isFar>("far");
}

void FigureShape::Describe(Fields<FigureShape>& fields)
{
    fields.Add<&FigureShape::parts>("parts", NotEmpty());
    fields.Add<&FigureShape::scale>("scale", AtLeast(0.01));
}

FigureShapes::FigureShapes(const std::filesystem::path& file)
{
    Problems problems(file.string());
    *this = FigureShapes(file, problems);
    problems.Log();
}

FigureShapes::FigureShapes(const std::filesystem::path& file, Problems& problems, const FieldContext& context)
{
    std::map<std::string, FigureShape> shapes;
    FromJson(Files::Read(file).content, shapes, problems, context);
    for (auto& [name, shape] : shapes)
    {
        Prepare(shape, problems);
        _shapes.emplace(name, std::move(shape));
    }
    for (auto& [name, shape] : _shapes)
    {
        shape.front = Find(name + "-front");
        shape.back = Find(name + "-back");
    }
}

const FigureShape* FigureShapes::Find(std::string_view name) const
{
    const auto found = _shapes.find(name);
    return found == _shapes.end() ? nullptr : &found->second;
}
