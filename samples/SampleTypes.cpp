#include "samples/SampleTypes.hpp"

#include "engine/behaviour/BehaviourTypes.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "samples/BelongingsPage.hpp"
#include "samples/Gallery.hpp"
#include "samples/ListPage.hpp"
#include "samples/LockPage.hpp"
#include "samples/MediaPages.hpp"
#include "samples/RulesPage.hpp"
#include "samples/ScreenPages.hpp"
#include "samples/ShopPage.hpp"
#include "samples/WeaponsPage.hpp"
#include "samples/WorldPages.hpp"

void AddSampleTypes(ComponentTypes& types, ClassRegistry& classes)
{
    types.List<Gallery, PageLink, Reporter, LongList, LockPage, BringButton, SoundBoard, SoundCell, MusicChooser,
               VideoControls, EaseRow, EaseTable, WindowButton, CutOutSwitch, Restless, Pathfollower, EffectButton,
               StateChooser, Caller, RulesPage>();
    AddBehaviour<GoTask>(classes, "Go");
    AddBehaviour<SayTask>(classes, "Say");
    AddBehaviour<IsCalled>(classes, "IsCalled");
    AddBehaviour<AnswerTask>(classes, "Answer");
    types.List<BelongingsPage, BelongingsCell, ShopPage, WeaponsPage>();
}
