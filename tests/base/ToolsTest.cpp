#include "engine/base/BindableProperty.hpp"
#include "engine/base/Curve.hpp"
#include "engine/base/Ease.hpp"
#include "engine/base/Encoding.hpp"
#include "engine/base/Json.hpp"
#include "engine/base/LogOnce.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/Reasons.hpp"
#include "engine/base/Rounding.hpp"
#include "engine/base/StateMachine.hpp"
#include "engine/base/Text.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

#include <limits>

namespace
{
struct Viewer : Owner
{
    std::string said;
    void OnChange() { said += "changed "; }
    void OnNew(int now) { said += std::to_string(now) + " "; }
    void OnBoth(int old, int now) { said += std::to_string(old) + ">" + std::to_string(now) + " "; }
    std::string Take() { return std::exchange(said, {}); }
};
} // namespace

TEST(BindableProperties, TellEachKindOfListenerOnEverySet)
{
    BindableProperty<int> ammunition(1);
    const IBindableProperty<int>& view = ammunition;
    Viewer viewer;
    view.Bind<&Viewer::OnBoth>(&viewer);
    view.Bind<&Viewer::OnNew>(&viewer, false);
    view.Bind<&Viewer::OnChange>(&viewer, false);
    view.Bind<&Viewer::OnNew>(&viewer, false);
    EXPECT_EQ(viewer.Take(), "1>1 ");
    ammunition.SetValue(2);
    EXPECT_EQ(viewer.Take(), "changed 2 2 1>2 ");
    ammunition.SetValue(2);
    EXPECT_EQ(viewer.Take(), "changed 2 2 1>2 ");
    EXPECT_EQ(view.GetListenerCount(), 1);

    view.UnBind<&Viewer::OnNew>(&viewer);
    view.UnBind<&Viewer::OnChange>(&viewer);
    view.UnBind<&Viewer::OnChange>(&viewer);
    ammunition.SetValue(3);
    EXPECT_EQ(viewer.Take(), "3 2>3 ");
}

TEST(BindableProperties, SurviveWhatListenersDo)
{
    auto amount = std::make_unique<BindableProperty<double>>(std::numeric_limits<double>::quiet_NaN());
    const Owner owner;
    auto gone = std::make_unique<Owner>();
    std::string said;
    amount->Bind(*gone, [&] { said += "gone "; }, false);
    amount->Bind(
        owner,
        [&](double now) {
            said += "first ";
            amount->Bind(owner, [&](double) { said += "late "; }, false);
            if (now == 5)
                amount.reset();
        },
        false);
    amount->Bind(owner, [&](double old, double) { said += old != old ? "none " : "some "; }, false);
    gone.reset();
    amount->SetValue(std::numeric_limits<double>::quiet_NaN());
    EXPECT_EQ(said, "first none ");
    amount->SetValue(5);
    EXPECT_EQ(said, "first none first ");
}

TEST(StateMachines, LeaveTellAndEnter)
{
    enum class Gun
    {
        Idle,
        Fire,
        Lost
    };
    StateMachine<Gun> gun;
    StateMachine<int> inner;
    const Owner owner;
    std::string said;
    const auto say = [&](const char* what) {
        return [&said, what] {
            said += what;
        };
    };
    inner.AddState(7, say("in "), say("step "), say("out "));
    gun.AddState(Gun::Idle, say("idle+ "), nullptr, say("idle- "));
    gun.AddState(Gun::Fire, inner, 7);
    gun.stateChanged.Listen(owner, [&](Gun state) { said += state == Gun::Idle ? "=idle " : "=fire "; });

    gun.Update();
    gun.SetState(Gun::Idle);
    gun.SetState(Gun::Idle);
    EXPECT_EQ(std::exchange(said, ""), "=idle idle+ idle- =idle idle+ ");
    gun.SetState(Gun::Fire);
    gun.Update();
    gun.SetState(Gun::Fire);
    EXPECT_EQ(std::exchange(said, ""), "idle- =fire in step =fire out in ");
    EXPECT_THROW(gun.SetState(Gun::Lost), std::logic_error);
    EXPECT_EQ(gun.GetState(), Gun::Fire);
}

TEST(Reasons, AreHeldUntilTheLastOneGoes)
{
    const Owner owner;
    std::string said;
    Hold late;
    {
        Reasons<> blocks;
        blocks.changed.Listen(owner, [&] { said += blocks.IsHeld() ? "held " : "free "; });
        Hold map = blocks.Add("the map");
        {
            const Hold popup = blocks.Add("a popup");
            map = blocks.Add("the map again");
            EXPECT_EQ(blocks.GetAll(), (std::vector<std::string>{"a popup", "the map again"}));
        }
        EXPECT_EQ(std::exchange(said, ""), "held held held held held ");
        late = std::move(map);
        EXPECT_TRUE(blocks.IsHeld());
        late.Release();
        EXPECT_EQ(said, "free ");
        late = blocks.Add("for ever");
    }
}

TEST(Chance, KeepsItsRangesAndRepeatsWithItsSeed)
{
    Random random(5), same(5);
    std::array<int, 3> counts{};
    for (int i = 0; i < 3000; ++i)
    {
        const auto drawn = random.Integer(-1, 2);
        ASSERT_EQ(drawn, same.Integer(-1, 2));
        ASSERT_TRUE(drawn >= -1 && drawn < 2);
        ++counts[static_cast<std::size_t>(drawn + 1)];
        ASSERT_LE(glm::length(random.InUnitCircle()), 1.0001f);
        same.InUnitCircle();
    }
    for (const int count : counts)
        EXPECT_NEAR(count, 1000, 100);
    EXPECT_EQ(random.Integer(4, 4), 4);
    EXPECT_GE(random.Integer(std::numeric_limits<std::int64_t>::min(), std::numeric_limits<std::int64_t>::max()),
              std::numeric_limits<std::int64_t>::min());
}

TEST(Chance, WeightsOfZeroNeverWin)
{
    struct Scripted : IRandom
    {
        float unit = 0;
        float Unit() override { return unit; }
        std::int64_t Integer(std::int64_t least, std::int64_t end) override
        {
            return std::min(least + static_cast<std::int64_t>(unit * static_cast<float>(end - least)), end - 1);
        }
    } random;
    const auto weight = [](auto value) {
        return value;
    };
    for (const auto& [unit, place] : {std::pair{0.0f, 1}, {0.49f, 1}, {0.5f, 3}, {1.0f, 3}})
    {
        random.unit = unit;
        const std::vector<int> whole{0, 5, 0, 5, 0};
        const std::vector<float> parts{0, 0.5f, 0, 0.5f, 0};
        EXPECT_EQ(random.PickByWeight(whole, weight), &whole[static_cast<std::size_t>(place)]);
        EXPECT_EQ(random.PickByWeight(parts, weight), &parts[static_cast<std::size_t>(place)]);
    }
    const std::vector<int> one{0}, two{0, 0}, none;
    EXPECT_EQ(random.PickByWeight(one, weight), &one[0]);
    EXPECT_EQ(random.PickByWeight(two, weight), nullptr);
    EXPECT_EQ(random.PickByWeight(none, weight), nullptr);
}

TEST(Motion, EasesMeetTheirEndsAndDoNotJump)
{
    for (const auto& [ease, name] : MembersOf<Ease>())
    {
        float before = 0;
        for (int i = 0; i <= 1000; ++i)
        {
            const float now = Apply(ease, static_cast<float>(i) / 1000);
            EXPECT_NEAR(now, before, 0.05f) << name << " at " << i;
            before = now;
        }
        EXPECT_EQ(before, 1) << name;
    }
    EXPECT_NEAR(Apply(Ease::OutQuad, 0.5f), 0.75f, 1e-6f);
    EXPECT_GT(Apply(Ease::OutBack, 0.7f), 1.05f);
    EXPECT_LT(Apply(Ease::InBack, 0.3f), -0.05f);
    EXPECT_EQ(FromName<Ease>("outback"), Ease::OutBack);
    EXPECT_EQ(NameOf(Ease::InOutBounce), "InOutBounce");
}

TEST(Motion, CurvesAreDrawnInTheFile)
{
    Problems problems("curve.json");
    Curve curve;
    ASSERT_TRUE(FromJson("[[0, 1], [1, 3, 0, 0], [2, 3, 0, 0], [2, 10], [4, 0]]", curve, problems))
        << problems.ToText();
    const std::pair<float, float> Expected[] = {{-1, 1}, {0, 1}, {1, 3}, {1.5f, 3}, {2, 10}, {3, 5}, {9, 0}};
    for (const auto& [time, value] : Expected)
        EXPECT_FLOAT_EQ(curve.Evaluate(time), value) << time;
    Curve read;
    EXPECT_TRUE(FromJson(ToJson(curve, Dialect::Balance), read, problems));
    EXPECT_EQ(read, curve);
    EXPECT_FALSE(FromJson("[[1, 1], [0, 1]]", read, problems));
    EXPECT_FALSE(FromJson("[[1]]", read, problems));
}

TEST(Encodings, GiveBackWhatTheyWereGiven)
{
    std::string bytes;
    for (int i = 0; i < 300; ++i)
    {
        EXPECT_EQ(Encoding::FromBase64(Encoding::ToBase64(bytes)), bytes);
        EXPECT_EQ(Encoding::FromBase64Url(Encoding::ToBase64Url(bytes)), bytes);
        EXPECT_EQ(Encoding::FromHex(Encoding::ToHex(bytes)), bytes);
        EXPECT_EQ(Encoding::FromUrl(Encoding::ToUrl(bytes)), bytes);
        EXPECT_EQ(Encoding::Gunzip(Encoding::Gzip(bytes)), bytes);
        bytes += static_cast<char>(i * 37);
    }
    EXPECT_EQ(Encoding::ToBase64("a?>"), "YT8+");
    EXPECT_EQ(Encoding::ToBase64Url("a?>a"), "YT8-YQ");
    EXPECT_EQ(Encoding::ToUrl("a b/ü"), "a%20b%2F%C3%BC");
    for (const char* text : {"A", "A===", "A=BC", "AB=C", "====", "AB\nC", "Ä=="})
        EXPECT_FALSE(Encoding::FromBase64(text)) << text;
    EXPECT_FALSE(Encoding::FromHex("abc"));
    EXPECT_FALSE(Encoding::FromUrl("a%2"));
}

TEST(Encodings, UnpackNoMoreThanAllowedAndNothingDamaged)
{
    const std::string large(1 << 20, 'a');
    std::string packed = Encoding::Gzip(large);
    EXPECT_TRUE(Encoding::Gunzip(packed, large.size()));
    EXPECT_FALSE(Encoding::Gunzip(packed, large.size() - 1));
    EXPECT_FALSE(Encoding::Gunzip(std::string_view(packed).substr(0, packed.size() - 9)));
    EXPECT_FALSE(Encoding::Gunzip("no gzip at all"));
    packed[packed.size() / 2] ^= 0x55;
    EXPECT_FALSE(Encoding::Gunzip(packed));
}

TEST(Encodings, LettersOfAnyLengthAndDamage)
{
    const char32_t Letters[] = {U'a', U'ü', U'€', U'😀', 0x7F, 0x80, 0x7FF, 0x800, 0xFFFF, 0x10000, 0x10FFFF};
    std::string text;
    for (const char32_t letter : Letters)
        Utf8::Append(text, letter);
    EXPECT_TRUE(Utf8::IsValid(text));
    std::string_view left = text;
    for (const char32_t letter : Letters)
        EXPECT_EQ(Utf8::Next(left), letter);
    EXPECT_TRUE(left.empty());
    for (const char* damaged : {"\xC3", "\xC0\x80", "\xED\xA0\x80", "\xF5\x80\x80\x80", "\x80", "\xE2\x82"})
        EXPECT_FALSE(Utf8::IsValid(damaged));
    EXPECT_TRUE(Utf8::IsValid("\xEF\xBF\xBD"));
}

TEST(Numbers, RoundAndStopAsTheRulesSay)
{
    const struct
    {
        double value, toEven, down, cut;
    } Cases[] = {{0.5, 0, 0, 0}, {1.5, 2, 1, 1}, {2.5, 2, 2, 2}, {-0.5, 0, -1, 0}, {-1.5, -2, -2, -1}, {2.51, 3, 2, 2}};
    for (const auto& [value, toEven, down, cut] : Cases)
    {
        EXPECT_EQ(RoundHalfToEven(value), toEven) << value;
        EXPECT_EQ(RoundDown(value), down) << value;
        EXPECT_EQ(Truncate(value), cut) << value;
    }
    constexpr auto Most = std::numeric_limits<std::int64_t>::max(), Least = std::numeric_limits<std::int64_t>::min();
    EXPECT_EQ(SaturatingAdd(Most, 1), Most);
    EXPECT_EQ(SaturatingAdd(Least, -1), Least);
    EXPECT_EQ(SaturatingMultiply(Most, -2), Least);
    EXPECT_EQ(SaturatingMultiply(Least, -1), Most);
    EXPECT_EQ(ToInteger64(1e30), Most);
    EXPECT_EQ(ToInteger32(-1e30), std::numeric_limits<std::int32_t>::min());
}

TEST(Texts, AreTakenApartAndPutTogether)
{
    EXPECT_EQ(Text::Split("a,,b", ','), (std::vector<std::string_view>{"a", "", "b"}));
    EXPECT_EQ(Text::Split("", ','), (std::vector<std::string_view>{""}));
    EXPECT_EQ(Text::Trim(" \t a b\r\n"), "a b");
    EXPECT_EQ(Text::Trim(" \n"), "");
    EXPECT_EQ(Text::Replace("{0} of {0}", "{0}", "10{0}"), "10{0} of 10{0}");
    EXPECT_EQ(Text::ToNumber("2.5"), 2.5);
    EXPECT_FALSE(Text::ToNumber("2,5"));
    EXPECT_FALSE(Text::ToInteger(""));
}

TEST(Log, SaysOnceWhatManySay)
{
    for (const char* const tree : {"oak", "elm", "oak"})
        Log::WarningOnce("No {} grows here.", tree);
    EXPECT_EQ(TakeLog(), (std::vector<std::string>{"No oak grows here.", "No elm grows here."}));
}
