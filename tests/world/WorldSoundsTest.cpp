#include "engine/audio/Audio.hpp"
#include "engine/audio/Music.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/creatures/HostileEntity.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

TEST(WorldSounds, TheMusicKnowsThePlaceAndTheFight)
{
    PlayedGame game;
    const Music& music = game.Get<Music>();
    const auto plays = [&](const std::string& piece) {
        return game.Until(2, [&] { return music.GetPiece() == piece; });
    };
    EXPECT_TRUE(plays("ranch"));

    auto& coyote = game.Add<PredatorEntity>(NonPlayerEntityId::Coyote, {1, 0});
    game.GetHero()->ProcessDamage(1, &coyote);
    EXPECT_TRUE(plays("fight"));
    coyote.GetObject().Destroy();
    game.Wait(13);
    EXPECT_TRUE(plays("ranch"));

    game.GetHero()->GetObject().SetPosition({60, 0});
    EXPECT_TRUE(plays("prairie"));
}

TEST(WorldSounds, ACowIsHeardWhenItIsRoped)
{
    const auto device = SoundDevice::OpenInMemory(22050);
    PlayedGame game("PrairiesLevel", device);
    game.Get<Audio>().SetMuted(AudioTrack::Music, true);
    auto& cow = game.Add<CattleEntity>(NonPlayerEntityId::Cow1, {1, 0});
    const auto listen = [&] {
        float heard = 0;
        for (int frame = 0; frame < 40; ++frame)
        {
            game.NextFrame();
            for (const float sample : device->Record(PlayedGame::Frame))
                heard += sample * sample;
        }
        return heard;
    };
    for (int i = 0; i < 4; ++i) // until it is quiet
        listen();
    const float before = listen();
    cow.Attach(CattleAttachReason::Mule);
    EXPECT_GT(listen(), 4 * before);
}
