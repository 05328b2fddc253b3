#include "engine/base/Worker.hpp"
#include "engine/ui/AddressableImage.hpp"
#include "engine/ui/UiImage.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/TestLog.hpp"
#include "tests/ui/UiTest.hpp"

namespace
{
class AddressablesTest : public UiTest
{
protected:
    AddressablesTest()
    {
        assets.Take(sprites, templates, worker);
        scope.BindExisting<AddressablesService, IAddressablesService>(assets);
    }

    void WaitForLoads()
    {
        worker.WaitForAll();
        dispatcher.Run();
        sprites.Collect();
    }

    MainThreadDispatcher dispatcher;
    Worker worker{dispatcher};
    Templates templates{SOURCE_FOLDER "/content/templates", world, types, context};
    ByHand<AddressablesService> assets;
};
} // namespace

TEST_F(AddressablesTest, AnImageShowsWhatWasAskedForLast)
{
    GameObject& object = MakeOnCanvas(R"({ "components": { "Image": {}, "AddressableImage": {} } })");
    auto& loader = object.Get<AddressableImage>();
    const auto& image = object.Get<UiImage>();
    EXPECT_FALSE(image.IsEnabled());

    sprites.Find("Coins").Show(64);
    loader.Setup("Axe1");
    EXPECT_FALSE(image.IsEnabled());
    loader.Setup("Coins"); // is painted already, and overtakes the axe
    EXPECT_TRUE(image.IsEnabled());
    WaitForLoads();
    EXPECT_EQ(image.GetSprite(), "Coins");

    ExpectLog("Axe99");
    loader.Setup("Axe99");
    WaitForLoads();
    EXPECT_FALSE(image.IsEnabled());

    loader.Setup("Axe1");
    WaitForLoads();
    EXPECT_TRUE(image.IsEnabled());
    EXPECT_EQ(image.GetSprite(), "Axe1");

    loader.Setup("Pick1");
    EXPECT_TRUE(image.IsEnabled()) << "it would blink";
    EXPECT_EQ(image.GetSprite(), "Axe1");
    WaitForLoads();
    EXPECT_EQ(image.GetSprite(), "Pick1");
}

TEST_F(AddressablesTest, APictureStaysWhileSomebodyHasItsHandle)
{
    AssetHandle<Sprite> axe;
    {
        const auto loading = assets.LoadAsset(SpriteName{"Axe1"});
        WaitForLoads();
        axe = loading.Result();
    }
    sprites.ForgetUnused();
    EXPECT_TRUE(axe->IsPainted());
    axe.reset();
    sprites.ForgetUnused();
    EXPECT_FALSE(sprites.Find("Axe1").IsPainted());
}

TEST_F(AddressablesTest, TemplatesAreLoadedByTheirNames)
{
    ExpectLog("there is no component class of that name");
    const auto popup = assets.LoadAsset(TemplateName{"popup"});
    EXPECT_EQ(popup.Result().get(), &templates.Get("popup"));
    const auto missing = assets.LoadAsset(TemplateName{"popup-of-nothing"});
    EXPECT_TRUE(missing.IgnoreErrors().IsRejected());
}
