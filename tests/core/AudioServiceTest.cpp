#include "game/core/sound/AudioService.hpp"

#include "engine/audio/IAudioTracks.hpp"
#include "engine/platform/Preferences.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/TemporaryFolder.hpp"

#include <gtest/gtest.h>

namespace
{
struct HeardTracks : IAudioTracks
{
    void SetMuted(AudioTrack track, bool isMuted) override { areMuted[track] = isMuted; }
    std::map<AudioTrack, bool> areMuted;
};
} // namespace

TEST(Audio, IsHeardAsThePlayerWantsUnlessSomebodyHasAReason)
{
    TemporaryFolder folder;
    Preferences preferences(folder / "preferences.json");
    HeardTracks tracks;
    ByHand<AudioService> audio;
    audio.Take(preferences, tracks);
    audio.Initialize();
    const auto heard = [&] {
        return std::string(tracks.areMuted[AudioTrack::Music] ? "" : "music ") +
               (tracks.areMuted[AudioTrack::Sounds] ? "" : "sounds");
    };
    EXPECT_EQ(heard(), "music sounds");
    audio.SetMusicState(false);
    EXPECT_EQ(heard(), "sounds");
    {
        const Hold advert = audio.AddMuteOverride("an advert");
        {
            const Hold film = audio.AddMuteOverride("a film");
        }
        audio.SetMusicState(true);
        EXPECT_EQ(heard(), "");
    }
    EXPECT_EQ(heard(), "music sounds");

    audio.SetSoundState(false);
    ByHand<AudioService> next; // after a restart
    next.Take(preferences, tracks);
    next.Initialize();
    EXPECT_EQ(heard(), "music ");
}
