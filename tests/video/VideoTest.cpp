#include "engine/app/Engine.hpp"
#include "engine/base/Worker.hpp"
#include "engine/scene/World.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/video/VideoPlayer.hpp"
#include "engine/video/VideoReader.hpp"
#include "tests/support/TemporaryFolder.hpp"

#include <gtest/gtest.h>

namespace
{
// A ride through the Prairies, with music.
constexpr const char* Ride = "ride";

class VideoTest : public testing::Test
{
protected:
    VideoTest()
    {
        engine.Start();
        auto& world = engine.GetScope().Get<World>();
        world.AddScene("Test", engine.GetScope());
        GameObject& object = world.Create("Screen");
        image = &object.Add<UiImage>();
        player = &object.Add<VideoPlayer>();
    }

    void Pass(float seconds)
    {
        for (float passed = 0; passed < seconds; passed += 0.05f)
        {
            engine.GetScope().Get<Worker>().WaitForAll();
            time.Pass(0.05);
            engine.RunFrame();
        }
    }

    TemporaryFolder folder;
    ManualTime time;
    Engine engine{{.product = {"Test", "1"},
                   .content = "content",
                   .data = folder.GetPath(),
                   .display = {"", 64, 64, true, false},
                   .time = &time,
                   .isSilent = true}};
    UiImage* image = nullptr;
    VideoPlayer* player = nullptr;
};
} // namespace

TEST(VideoReader, GivesEachPictureOnceAndOfThoseThatAreLateTheLast)
{
    VideoReader video("content/video/ride.ogv");
    EXPECT_EQ(video.GetSize(), Vector2(640, 360));
    EXPECT_TRUE(video.HasSound());
    ASSERT_GT(video.GetSeconds(), 2);

    const std::shared_ptr<Bitmap> first = video.ReadAt(0);
    ASSERT_TRUE(first);
    EXPECT_FALSE(video.ReadAt(0.02f));
    EXPECT_TRUE(video.ReadAt(0.05f));
    const std::shared_ptr<Bitmap> later = video.ReadAt(2);
    ASSERT_TRUE(later);
    EXPECT_NE(first->pixels, later->pixels);
    EXPECT_FALSE(video.ReadAt(2));

    // Grass in the sun: green is stronger than blue.
    double green = 0, blue = 0;
    for (const ByteColour pixel : first->pixels)
        green += pixel.g, blue += pixel.b;
    EXPECT_GT(green, blue * 1.2);
}

TEST_F(VideoTest, ShowsItselfUntilItsEnd)
{
    int ended = 0;
    player->ended.Listen(*player, [&] { ++ended; });
    const Promise<> begun = player->Play(Ride);
    EXPECT_FALSE(image->IsEnabled());
    Pass(0.2f);
    ASSERT_TRUE(begun.IsSettled());
    EXPECT_TRUE(image->IsEnabled());
    EXPECT_EQ(player->GetNativeSize(), Vector2(640, 360));

    const float length = player->GetSeconds();
    Pass(length - 0.5f);
    EXPECT_EQ(ended, 0);
    Pass(0.6f);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_TRUE(image->IsEnabled()); // with its last picture
}

TEST_F(VideoTest, CanBeStoppedAtAnyMoment)
{
    const Promise<> begun = player->Play(Ride);
    player->Stop();
    Pass(0.2f);
    EXPECT_TRUE(begun.IsSettled());
    EXPECT_FALSE(player->IsPlaying());

    player->Play(Ride).IgnoreErrors();
    Pass(0.5f);
    EXPECT_TRUE(player->IsPlaying());
    player->Stop();
    Pass(0.2f);
    EXPECT_FALSE(image->IsEnabled());
}

TEST_F(VideoTest, SaysWhatIsWrongWithAFile)
{
    const Promise<> begun = player->Play("unheard-of");
    Pass(0.2f);
    ASSERT_TRUE(begun.IsSettled());
    EXPECT_EQ(ErrorText(begun.GetError()), "it is missing, or no Ogg Theora");
    EXPECT_THROW(VideoReader("content/sounds/moo.ogg"), std::runtime_error);
}
