#include "samples/SampleTypes.hpp"

#include "engine/audio/Audio.hpp"
#include "engine/audio/Music.hpp"
#include "engine/base/Clocks.hpp"
#include "engine/base/Random.hpp"
#include "engine/behaviour/BehaviourTypes.hpp"
#include "engine/input/Input.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/render/Display.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/UiScreen.hpp"
#include "samples/BelongingsPage.hpp"
#include "samples/Gallery.hpp"
#include "samples/ListPage.hpp"
#include "samples/LockPage.hpp"
#include "samples/MediaPages.hpp"
#include "samples/ScreenPages.hpp"
#include "samples/WorldPages.hpp"

void AddSampleTypes(ComponentTypes& types, ClassRegistry& classes)
{
    types.Add<Gallery>("Gallery");
    types.Add<PageLink>("PageLink");
    types.Add<Reporter>("Reporter");
    types.Add<LongList>("LongList");
    types.Add<LockPage>("LockPage");
    types.Add<BringButton>("BringButton");
    types.Add<SoundBoard>("SoundBoard");
    types.Add<SoundCell>("SoundCell");
    types.Add<MusicChooser>("MusicChooser");
    types.Add<VideoControls>("VideoControls");
    types.Add<EaseRow>("EaseRow");
    types.Add<EaseTable>("EaseTable");
    types.Add<WindowButton>("WindowButton");
    types.Add<CutOutSwitch>("CutOutSwitch");
    types.Add<Restless>("Restless");
    types.Add<Pathfollower>("Pathfollower");
    types.Add<EffectButton>("EffectButton");
    types.Add<StateChooser>("StateChooser");
    types.Add<Caller>("Caller");
    AddBehaviour<GoTask>(classes, "Go");
    AddBehaviour<SayTask>(classes, "Say");
    AddBehaviour<IsCalled>(classes, "IsCalled");
    AddBehaviour<AnswerTask>(classes, "Answer");
    types.Add<BelongingsPage>("BelongingsPage");
    types.Add<BelongingsCell>("BelongingsCell");
}
