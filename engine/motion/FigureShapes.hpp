// What the figures of the game are put together from, by their names in content/art/figures.json: every person and
// animal that walks.
#pragma once

#include "engine/base/Geometry.hpp"
#include "engine/base/Problems.hpp"
#include "engine/render/SpriteName.hpp"

#include <filesystem>
#include <map>

struct FigureShape
{
    // In the file, joints are in SVG units with y down, and turns are clockwise.
    struct Part
    {
        std::string name;
        SpriteName sprite;
        std::string parent; // empty: it stands on the ground with the figure
        Vector2 joint{0};   // world units in the parent, y up
        float turn = 0;     // degrees counter-clockwise at rest
        bool isFar = false; // on the side away from us
        bool isLimb = false;
        int parentPlace = -1;

        static void Describe(Fields<Part>& fields);
    };

    std::vector<Part> parts; // back to front
    float scale = 1;

    std::vector<int> parentsFirst; // the parts' places, each after what it hangs on
    const FigureShape* front = nullptr;
    const FigureShape* back = nullptr; // null where the art has no such view

    int Find(std::string_view part) const; // -1 if it has none
    static void Describe(Fields<FigureShape>& fields);
};

class FigureShapes
{
public:
    // What is wrong is logged.
    explicit FigureShapes(const std::filesystem::path& file);
    FigureShapes(const std::filesystem::path& file, Problems& problems, const FieldContext& context = {});

    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    // Null if there is none.
    const FigureShape* Find(std::string_view name) const;
    const std::map<std::string, FigureShape, std::less<>>& GetAll() const { return _shapes; }

private:
    std::map<std::string, FigureShape, std::less<>> _shapes;
};
