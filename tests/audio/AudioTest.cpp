#include "engine/audio/Audio.hpp"
#include "engine/audio/Music.hpp"
#include "engine/platform/Files.hpp"
#include "engine/render/WorldView.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/MainThread.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
struct Heard
{
    float left = 0, right = 0; // the mean of their squares
    float Get() const { return std::sqrt(left + right); }
};

// The game's own sounds, played into memory.
class AudioTest : public testing::Test
{
protected:
    AudioTest()
    {
        audio.Take(main.clocks, main.worker, view);
        audio.Initialize();
        Listen(0.1f);
    }

    // What a player would hear in the next seconds.
    Heard Listen(float seconds)
    {
        constexpr float Frame = 0.05f;
        Heard heard;
        for (float passed = 0; passed < seconds; passed += Frame)
        {
            main.worker.WaitForAll();
            main.dispatcher.Run();
            main.time.Pass(Frame);
            main.clocks.NextFrame();
            music.Tick();
            audio.Tick();
            const std::vector<float> samples = device->Record(Frame);
            for (std::size_t i = 0; i < samples.size(); ++i)
                (i % 2 ? heard.right : heard.left) += samples[i] * samples[i] * Frame / seconds;
        }
        return heard;
    }

    MainThread main;
    WorldView view; // 20 wide around 0
    std::shared_ptr<SoundDevice> device = SoundDevice::OpenInMemory(22050);
    ByHand<Audio> audio{"content", [this] {
                            return device;
                        }};
    Music music{audio, main.clocks};
};
} // namespace

TEST_F(AudioTest, CarriesLessFarFromTheMiddleAndFromItsSide)
{
    const auto hear = [&](std::optional<Vector2> at) {
        audio.Play("moo", {.at = at});
        return Listen(1.5f);
    };
    const Heard near = hear(Vector2(0, 0)), left = hear(Vector2(-9, 0)), right = hear(Vector2(9, 0));
    EXPECT_GT(near.Get(), 0.01f);
    EXPECT_NEAR(near.left, near.right, near.left * 0.1f);
    EXPECT_GT(left.left, left.right * 1.3f);
    EXPECT_GT(right.right, right.left * 1.3f);
    EXPECT_LT(left.Get(), near.Get() * 0.7f);
    EXPECT_GT(left.Get(), near.Get() * 0.1f);
    EXPECT_FALSE(audio.Play("moo", {.at = Vector2(40, 0)}).IsPlaying());
}

TEST_F(AudioTest, AHerdIsNotMuchLouderThanACow)
{
    audio.Play("moo");
    const float cow = Listen(1.5f).Get();
    for (int i = 0; i < 60; ++i)
    {
        audio.Play("moo");
        if (i % 10 == 9)
            Listen(0.05f);
    }
    EXPECT_LT(Listen(1.2f).Get(), cow * 4);
}

TEST_F(AudioTest, OfTooManyAlikeTheOldestGoes)
{
    std::vector<Voice> cows;
    for (int i = 0; i < 5; ++i)
    {
        cows.push_back(audio.Play("moo"));
        Listen(0.1f);
    }
    EXPECT_FALSE(cows.front().IsPlaying());
    EXPECT_TRUE(cows[1].IsPlaying());
    EXPECT_TRUE(cows.back().IsPlaying());
}

TEST_F(AudioTest, GoesOnUnheardWhileItsTrackIsMuted)
{
    const Voice wind = audio.Loop(main.worker, "wind");
    const float loud = Listen(1).Get();
    EXPECT_GT(loud, 0.001f);
    audio.SetMuted(AudioTrack::Sounds, true);
    Listen(0.1f);
    EXPECT_LT(Listen(1).Get(), loud * 0.01f);
    audio.SetMuted(AudioTrack::Sounds, false);
    Listen(0.1f);
    EXPECT_GT(Listen(1).Get(), loud * 0.3f);
    EXPECT_NEAR(wind.GetTime(), 3.2f, 0.15f);
}

TEST_F(AudioTest, ALoopFadesAsToldAndEndsWithItsOwner)
{
    auto owner = std::make_unique<Owner>();
    Voice fire = audio.Loop(*owner, "fire");
    const float loud = Listen(2).Get();
    fire.SetVolume(0.1f, 1);
    Listen(1);
    EXPECT_NEAR(Listen(2).Get(), loud * 0.1f, loud * 0.08f);
    owner.reset();
    Listen(0.5f);
    EXPECT_FALSE(fire.IsPlaying());
    EXPECT_EQ(Listen(0.5f).Get(), 0);
}

TEST_F(AudioTest, AFarLoopIsAsFarAsANearOneOnceItComesIntoEarshot)
{
    const Voice near = audio.Loop(main.worker, "wind", {.volume = 0});
    Voice far = audio.Loop(main.worker, "wind", {.at = Vector2(90, 0)});
    EXPECT_EQ(Listen(2).Get(), 0);
    far.MoveTo({0, 0});
    EXPECT_GT(Listen(1).Get(), 0.001f);
    far.MoveTo({90, 0});
    Listen(2);
    far.MoveTo({0, 0});
    Listen(0.2f);
    EXPECT_NEAR(far.GetTime(), near.GetTime() - 2, 0.2f); // it began when it was first heard
}

TEST_F(AudioTest, ALoopBeginsAnewWithoutAGap)
{
    const Voice fire = audio.Loop(main.worker, "fire"); // 6 seconds
    Listen(5);
    const float usual = Listen(0.8f).Get();
    for (int frame = 0; frame < 12; ++frame)
        EXPECT_GT(Listen(0.05f).Get(), usual * 0.2f);
    EXPECT_NEAR(fire.GetTime(), 0.4f, 0.1f);
}

TEST_F(AudioTest, MusicGoesOnWhereItWasOnceNobodyWantsAnother)
{
    const Hold level = music.Play("prairie");
    Listen(4);
    const float left = music.GetVoice().GetTime();
    EXPECT_GT(left, 3);
    {
        const Hold fight = music.Play("fight");
        Listen(3);
        EXPECT_EQ(music.GetPiece(), "fight");
        EXPECT_LT(music.GetVoice().GetTime(), left);
    }
    Listen(1);
    EXPECT_EQ(music.GetPiece(), "prairie");
    EXPECT_NEAR(music.GetVoice().GetTime(), left + 1, 0.2f);
}

TEST_F(AudioTest, MusicStepsBackForATune)
{
    const Hold level = music.Play("ranch");
    Listen(3);
    const float usual = Listen(2).Get();
    audio.HushMusic(2);
    Listen(0.2f);
    EXPECT_LT(Listen(1.7f).Get(), usual * 0.6f);
    Listen(1.5f);
    EXPECT_GT(Listen(2).Get(), usual * 0.6f);
}

TEST_F(AudioTest, TwoPiecesStayInStep)
{
    const Hold level = music.Play("ranch");
    Listen(5);
    const Voice song = audio.PlayFile(music, Music::GetFile("caretakers"),
                                      {.at = Vector2(1, 0), .from = music.GetVoice().GetTime(), .loops = true});
    Listen(2);
    EXPECT_NEAR(song.GetTime(), music.GetVoice().GetTime(), 0.06f);
}

TEST_F(AudioTest, SaysOnceWhatCannotBeHeard)
{
    const Voice voice = audio.Loop(main.worker, "unheard-of");
    Listen(0.2f);
    audio.Play("unheard-of");
    Listen(0.5f);
    EXPECT_FALSE(voice.IsPlaying());
    EXPECT_EQ(TakeLog(),
              std::vector<std::string>{"sounds/unheard-of.ogg is not heard: it is missing, or no Ogg Vorbis"});
}

// Whoever waits for its end, as a film does, would else wait for ever.
TEST_F(AudioTest, ASoundThatIsDamagedFartherOnEndsThere)
{
    const TemporaryFolder content;
    std::string bytes = Files::Read("content/sounds/wind.ogg").content;
    std::fill(bytes.begin() + 50000, bytes.begin() + 60000, 'x');
    ASSERT_FALSE(Files::Replace(content / "wind.ogg", bytes));
    ByHand<Audio> damaged(content.GetPath(), [this] { return device; });
    damaged.Take(main.clocks, main.worker, view);
    damaged.Initialize();
    const Voice wind = damaged.PlayFile(main.worker, "wind.ogg", {});
    const auto listen = [&](float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.05f)
        {
            Listen(0.05f);
            damaged.Tick();
        }
    };
    listen(2);
    EXPECT_TRUE(wind.IsPlaying());
    ExpectLog("is heard no further: it is damaged");
    listen(6);
    EXPECT_FALSE(wind.IsPlaying());
}

TEST_F(AudioTest, WithoutALoudspeakerNothingPlays)
{
    ByHand<Audio> silent("content", [] { return nullptr; });
    silent.Take(main.clocks, main.worker, view);
    silent.Initialize();
    const Voice early = silent.Loop(main.worker, "wind");
    Listen(0.1f);
    EXPECT_FALSE(early.IsPlaying());
    EXPECT_FALSE(silent.Play("moo").IsPlaying());
}
