#include "engine/base/Json.hpp"

#include <gtest/gtest.h>

#include <cmath>
#include <cstring>
#include <limits>

#define ANIMAL_IDS(X) X(None, 0) X(Longhorn, 160078) X(Bison, 200693)
DEFINE_IDS(Animal, ANIMAL_IDS);
DEFINE_ENUM(Gait, Stand, Walk, Gallop);

namespace
{
struct Rule
{
    virtual ~Rule() = default;
    int level = 1;
    static void Describe(Fields<Rule>& fields) { fields.Add<&Rule::level>("Level"); }
};

struct YardRule : Rule
{
    Animal animal = Animal::None;
    static void Describe(Fields<YardRule>& fields)
    {
        fields.Include<Rule>();
        fields.Add<&YardRule::animal>("Animal");
    }
};

struct Price
{
    std::int64_t amount = 0;
    bool IsFree() const { return amount == 0; }
    static void Describe(Fields<Price>& fields)
    {
        fields.Add<&Price::amount>("Amount", AtLeast(0)).Alias("Coins");
        fields.AddComputed("IsFree", &Price::IsFree);
    }
};

struct Herd
{
    std::string name = "unnamed";
    Animal leader = Animal::Bison;
    Gait gait = Gait::Walk;
    std::vector<Animal> kinds;
    OrderedMap<Animal, int> counts;
    std::map<std::string, Price> prices;
    std::optional<Price> reward;
    std::unique_ptr<Rule> rule;
    std::vector<Herd> parts;
    std::array<float, 2> speeds{1, 2};
    std::uint8_t age = 0;
    std::uint64_t seed = 0;
    double weight = 0;
    Vector2 place{0};
    Colour colour;

    static void Describe(Fields<Herd>& fields)
    {
        fields.Add<&Herd::name>("Name");
        fields.Add<&Herd::leader>("Leader");
        fields.Add<&Herd::gait>("Gait");
        fields.Add<&Herd::kinds>("Kinds");
        fields.Add<&Herd::counts>("Counts");
        fields.Add<&Herd::prices>("Prices");
        fields.Add<&Herd::reward>("Reward");
        fields.Add<&Herd::rule>("Rule");
        fields.Add<&Herd::parts>("Parts");
        fields.Add<&Herd::speeds>("Speeds");
        fields.Add<&Herd::age>("Age");
        fields.Add<&Herd::seed>("Seed");
        fields.Add<&Herd::weight>("Weight");
        fields.Add<&Herd::place>("Place");
        fields.Add<&Herd::colour>("Colour");
    }
};

struct JsonTest : testing::Test
{
    ClassRegistry classes;
    FieldContext context{classes};
    JsonTest() { classes.Add<YardRule, Rule>("YardRule"); }

    Herd MakeHerd() const
    {
        Herd herd;
        herd.name = "the \"old\" herd\n\x01";
        herd.leader = Animal::Longhorn;
        herd.kinds = {Animal::Bison, Animal(999)};
        herd.counts[Animal::Longhorn] = 3;
        herd.counts[Animal(999)] = -1;
        herd.prices["hide"].amount = std::numeric_limits<std::int64_t>::max();
        auto rule = std::make_unique<YardRule>();
        rule->level = 4;
        rule->animal = Animal::Bison;
        herd.rule = std::move(rule);
        herd.parts.emplace_back().gait = Gait::Gallop;
        herd.seed = std::numeric_limits<std::uint64_t>::max();
        herd.weight = 0.1 + 0.2;
        herd.place = {1.1f, -3};
        herd.colour = Colour::FromHex(0xA0522D, 0.4f);
        return herd;
    }
};
} // namespace

TEST_F(JsonTest, TheDialectsDifferInIdsAndComputedFields)
{
    struct Yard
    {
        OrderedMap<Animal, Animal> swaps{{Animal::Bison, Animal::Longhorn}, {Animal(7), Animal(8)}};
        Price price;
        static void Describe(Fields<Yard>& fields)
        {
            fields.Add<&Yard::swaps>("Swaps");
            fields.Add<&Yard::price>("Price");
        }
    };
    EXPECT_EQ(ToJson(Yard(), Dialect::Balance), R"({"Swaps":{"Bison":"Longhorn","7":8},"Price":{"Amount":0}})");
    EXPECT_EQ(ToJson(Yard(), Dialect::Record),
              R"({"Swaps":{"Bison":160078,"7":8},"Price":{"Amount":0,"IsFree":true}})");
    EXPECT_EQ(ToJson(Yard(), Dialect::Balance, Layout::Indented),
              "{\n  \"Swaps\": {\n    \"Bison\": \"Longhorn\",\n    \"7\": 8\n  },\n"
              "  \"Price\": {\n    \"Amount\": 0\n  }\n}");
}

TEST_F(JsonTest, WhatWasWrittenReadsBackEqualInBothDialects)
{
    const Herd herd = MakeHerd();
    for (const Dialect dialect : {Dialect::Balance, Dialect::Record})
        for (const Layout layout : {Layout::Compact, Layout::Indented})
        {
            const std::string text = ToJson(herd, dialect, layout, context);
            Problems problems;
            Herd read;
            read.kinds = {Animal::None};
            EXPECT_TRUE(FromJson(text, read, problems, context)) << problems.ToText();
            EXPECT_TRUE(problems.IsEmpty()) << problems.ToText();
            EXPECT_TRUE(AreEqual(TypeOf<Herd>(), &herd, &read, context)) << text;
            EXPECT_EQ(ToJson(read, dialect, layout, context), text);
        }
}

TEST_F(JsonTest, ACopyIsEqualAndStandsAlone)
{
    const Herd herd = MakeHerd();
    Herd copy;
    CopyValue(TypeOf<Herd>(), &copy, &herd, context);
    EXPECT_TRUE(AreEqual(TypeOf<Herd>(), &herd, &copy, context));
    static_cast<YardRule&>(*copy.rule).animal = Animal::None;
    EXPECT_FALSE(AreEqual(TypeOf<Herd>(), &herd, &copy, context));
    EXPECT_EQ(static_cast<YardRule&>(*herd.rule).animal, Animal::Bison);
}

TEST_F(JsonTest, ReadingIsLenientWhereFilesDiffer)
{
    Problems problems;
    Herd herd;
    EXPECT_TRUE(FromJson("\xEF\xBB\xBF"
                         R"({ // a herd, see http://example.org
        "NAME": "wrong case", "Name": "see http://example.org", // the exact key wins
        "leader": "LONGHORN", "Gait": 2, "Kinds": [200693, "bison", "7"], "Age": 3.0,
        "Prices": {"a": {"Coins": 5, "IsFree": false}}, "Reward": null, "Parts": null
    })",
                         herd, problems, context))
        << problems.ToText();
    EXPECT_TRUE(problems.IsEmpty()) << problems.ToText();
    EXPECT_EQ(herd.name, "see http://example.org");
    EXPECT_EQ(herd.leader, Animal::Longhorn);
    EXPECT_EQ(herd.gait, Gait::Gallop);
    EXPECT_EQ(herd.kinds, (std::vector{Animal::Bison, Animal::Bison, Animal(7)}));
    EXPECT_EQ(herd.prices["a"].amount, 5);
    EXPECT_EQ(herd.age, 3);
}

TEST_F(JsonTest, EveryFaultIsToldWithItsLineAndKey)
{
    const struct
    {
        const char* text;
        const char* told;
    } Cases[] = {
        {"{\n\"Name\": 5}", "herd.json:2: Name: must be a text, not a number\n"},
        {"{\"Age\": 256}", "herd.json:1: Age: must be a whole number that fits its place\n"},
        {"{\"Age\": -1}", "herd.json:1: Age: must be a whole number that fits its place\n"},
        {"{\"Age\": 1.5}", "herd.json:1: Age: must be a whole number that fits its place\n"},
        {"{\"Leader\": \"Cat\"}", "herd.json:1: Leader: there is no \"Cat\" to choose here\n"},
        {"{\"Gait\": \"gallopp\"}", "herd.json:1: Gait: there is no \"gallopp\" to choose here; is it \"Gallop\"?\n"},
        {"{\"Gait\": -1000000000}", "herd.json:1: Gait: there is no -1000000000 to choose here\n"},
        {"{\"Gait\": \"3\"}", "herd.json:1: Gait: there is no \"3\" to choose here\n"},
        {"{\"Speeds\": [1, 2, 3]}", "herd.json:1: Speeds: must have at most 2 entries\n"},
        {"{\"Place\": [1]}", "herd.json:1: Place: must be a list of 2 numbers\n"},
        {"{\"Place\": [0, 1e30]}", "herd.json:1: Place: must lie within 10000 of 0\n"},
        {"{\"Colour\": \"reddish\"}", "herd.json:1: Colour: must be a colour such as \"#A0522D\"\n"},
        {"{\"Rule\": {\"type\": \"Cow\"}}", "herd.json:1: Rule: there is no class \"Cow\" to be put here\n"},
        {"{\"Parts\": [{},\n {\"Prices\": {\n \"a\": {},\n \"b\": {\n \"Amount\": -1}}}]}",
         "herd.json:5: Parts[1].Prices.b.Amount: must be at least 0\n"},
        {"{\"Name\": \"a\", // here\n\"Age\": 1\n\"Gait\": 1}", "herd.json:3: a comma or } is expected here\n"},
        {"{\"Name\": \"a}\n", "herd.json:1: this text has no closing quote\n"},
        {"{\"Name\": yes}", "herd.json:1: \"yes\" is no value\n"},
        {"", "herd.json:1: a value is expected here\n"},
    };
    for (const auto& [text, told] : Cases)
    {
        Problems problems("herd.json");
        Herd herd;
        EXPECT_FALSE(FromJson(text, herd, problems, context)) << text;
        EXPECT_EQ(problems.ToText(), told);
    }

    Problems problems("herd.json");
    Herd herd;
    EXPECT_TRUE(FromJson("{\"Hat\": 1,\n \"Age\": 2,\n \"Parts\": [{}, {\"Hat\": 1}]}", herd, problems, context));
    EXPECT_EQ(problems.ToText(), "herd.json:1: Hat: nothing here is called that\n");
    EXPECT_EQ(herd.age, 2);

    Problems slips("herd.json");
    EXPECT_TRUE(FromJson("{\"Nane\": \"Daisy\"}", herd, slips, context));
    EXPECT_EQ(slips.ToText(), "herd.json:1: Nane: nothing here is called that; is it \"Name\"?\n");
}

TEST_F(JsonTest, TextsMadeToHarmAreRefusedInFewWords)
{
    const std::string deep(100000, '[');
    for (const std::string& text : {deep, "{\"Parts\":" + deep, std::string(1 << 20, 'x')})
    {
        Problems problems("herd.json");
        Herd herd;
        EXPECT_FALSE(FromJson(text, herd, problems, context));
        EXPECT_LT(problems.ToText().size(), 100u);
    }
}

TEST_F(JsonTest, AFaultLeavesTheDefault)
{
    Problems problems;
    Herd herd;
    herd.prices["hide"].amount = 7;
    Price price{3};
    EXPECT_FALSE(FromJson(R"({"Amount": -1})", price, problems));
    EXPECT_EQ(price.amount, 3);
    EXPECT_FALSE(
        FromJson(R"({"Name": 1, "Reward": {"Amount": "a lot"}, "Prices": 1, "Age": 5})", herd, problems, context));
    EXPECT_EQ(herd.name, "unnamed");
    EXPECT_FALSE(herd.reward);
    EXPECT_EQ(herd.prices["hide"].amount, 7);
    EXPECT_EQ(herd.age, 5);

    const std::string endless(400, '9');
    EXPECT_FALSE(FromJson(R"({"Name": "9\"", "Weight": -1e999, "Counts": {"Bison": )" + endless +
                              R"(}, "Seed": 18446744073709551615, "Age": 6})",
                          herd, problems, context));
    EXPECT_EQ(herd.name, "9\"");
    EXPECT_EQ(herd.weight, 0);
    EXPECT_EQ(herd.seed, ~std::uint64_t(0));
    EXPECT_EQ(herd.age, 6) << "one number too long is one field less";
}

TEST(Numbers, FloatsReadBackEqual)
{
    std::uint32_t bits = 1;
    for (int i = 0; i < 20000; ++i)
    {
        bits = bits * 1664525u + 1013904223u;
        float number = 0;
        std::memcpy(&number, &bits, sizeof(number));
        if (!std::isfinite(number))
            continue;
        Problems problems;
        float read = 0;
        ASSERT_TRUE(FromJson(ToJson(number, Dialect::Record), read, problems));
        ASSERT_EQ(read, number);
    }
}

TEST(OrderedMap, KeepsItsOrderAndFindsEverythingAfterErasing)
{
    OrderedMap<int, int> map;
    for (int i = 0; i < 1000; ++i)
        map[i * 7919 % 1000] = i;
    for (int i = 0; i < 1000; i += 2)
        EXPECT_TRUE(map.Erase(i * 7919 % 1000));
    EXPECT_EQ(map.size(), 500u);
    int next = 1;
    for (const auto& [key, value] : map)
    {
        EXPECT_EQ(value, next);
        EXPECT_EQ(map.Get(key), next);
        next += 2;
    }
    EXPECT_FALSE(map.Contains(0));
}
