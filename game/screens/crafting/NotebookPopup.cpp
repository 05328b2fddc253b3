#include "game/screens/crafting/NotebookPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/AddressableImage.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/Graphic.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/ScrollView.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/localization/LocalizedText.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/levels/BiomeLooks.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/loot/LootService.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/progression/CraftersService.hpp"
#include "game/progression/buildings/BuildingsService.hpp"
#include "game/screens/crafting/CrafterCategorySettings.hpp"
#include "game/screens/crafting/NonPlayerEntityInfoPopup.hpp"
#include "game/ui/CurrencyAmountDisplay.hpp"
#include "game/ui/ItemStackDisplay.hpp"
#include "game/ui/LockBadge.hpp"
#include "game/ui/RecipeIngredientDisplay.hpp"
#include "game/ui/RecipeTrackSelector.hpp"
#include "game/world/delivery/CattleYardService.hpp"

// --- a register

void CategoryDisplay::Describe(Fields<CategoryDisplay>& fields)
{
    fields.Add<&CategoryDisplay::_states>("states");
    fields.Add<&CategoryDisplay::_icon>("icon");
    fields.Add<&CategoryDisplay::_name>("name");
    fields.Add<&CategoryDisplay::_button>("button");
    fields.Add<&CategoryDisplay::_new>("new");
}

void CategoryDisplay::Setup(const std::string& icon, std::string_view name, bool isNew, std::function<void()> choose)
{
    _icon->SetSprite(icon);
    _name->SetText(name);
    _new->SetActive(isNew);
    _button->tapped.Listen(*this, std::move(choose));
    _width = GetObject().Get<RectTransform>().GetSizeDelta().x;
    SetSelected(false);
}

// What is open sticks out.
void CategoryDisplay::SetSelected(bool isSelected)
{
    constexpr float Longer = 18;
    auto& rect = GetObject().Get<RectTransform>();
    rect.SetSizeDelta({_width + (isSelected ? Longer : 0), rect.GetSizeDelta().y});
    _states->SetState(isSelected ? NotebookCategoryState::Selected : NotebookCategoryState::Unselected);
}

// --- a recipe

void RecipeDisplay::Describe(Fields<RecipeDisplay>& fields)
{
    fields.Add<&RecipeDisplay::_states>("states");
    fields.Add<&RecipeDisplay::_icon>("icon");
    fields.Add<&RecipeDisplay::_button>("button");
    fields.Add<&RecipeDisplay::_name>("name");
    fields.Add<&RecipeDisplay::_ingredients>("ingredients");
    fields.Add<&RecipeDisplay::_track>("track");
    fields.Add<&RecipeDisplay::_levelLock>("levelLock");
    fields.Add<&RecipeDisplay::_buildingLock>("buildingLock");
    fields.Add<&RecipeDisplay::_new>("new");
}

void RecipeDisplay::Awake()
{
    _button->tapped.AddListener<&RecipeDisplay::OpenPlate>(this);
}

void RecipeDisplay::Show(const CraftingRecipeStackInfo& stack, const std::string& nameKey, bool isNew)
{
    _item = stack.recipe->itemId;
    _name->SetKey(nameKey);
    _icon->Setup(NameOf(_item));
    _ingredients->Show(stack.ingredients);
    _levelLock->Setup(stack.recipe->levelLock);
    _buildingLock->Setup(stack.recipe->buildingUpgradeLock);
    _track->Setup({.itemId = _item});
    _new->SetActive(isNew);
    _states->SetState(!stack.isLevelUnlocked             ? NotebookRecipeState::LevelLocked
                      : !stack.isBuildingUpgradeUnlocked ? NotebookRecipeState::BuildingLocked
                                                         : NotebookRecipeState::Open);
}

void RecipeDisplay::Show(const BuildingRow& building, const BuildingUpgradeRow& step, bool isUnlocked, bool isNew)
{
    _item = ItemId::None;
    _name->SetKey(building.nameIdentifier);
    _icon->Setup(step.upgradeSprite);
    _ingredients->Show(step.upgradeIngredients, step.upgradePrice);
    _levelLock->Setup(step.levelLock);
    _track->Setup({.buildingId = building.buildingId});
    _new->SetActive(isNew);
    _states->SetState(step.IsTopLevel() ? NotebookRecipeState::TopLevel
                      : isUnlocked      ? NotebookRecipeState::Open
                                        : NotebookRecipeState::LevelLocked);
}

void RecipeDisplay::OpenPlate()
{
    if (_item != ItemId::None)
        _events->Ask(OpenPopup(ItemInfoPopupPayload{_item}));
}

// --- an animal

void CattleYardSlotDisplay::Describe(Fields<CattleYardSlotDisplay>& fields)
{
    fields.Add<&CattleYardSlotDisplay::_sky>("sky");
    fields.Add<&CattleYardSlotDisplay::_figure>("figure");
    fields.Add<&CattleYardSlotDisplay::_picture>("picture");
    fields.Add<&CattleYardSlotDisplay::_name>("name");
    fields.Add<&CattleYardSlotDisplay::_button>("button");
    fields.Add<&CattleYardSlotDisplay::_new>("new");
    fields.Add<&CattleYardSlotDisplay::_states>("states");
}

void CattleYardSlotDisplay::Awake()
{
    _button->tapped.AddListener<&CattleYardSlotDisplay::OpenPlate>(this);
}

void CattleYardSlotDisplay::Setup(NonPlayerEntityId kind, BiomeId biome, const BiomeLook& look, bool isCaught,
                                  bool isNew)
{
    _kind = kind;
    _biome = biome;
    const CreatureRow* const row = _config->creatures.Find(kind);
    _sky->SetColour(look.background);
    _picture->Setup(CattleEntity::GetCattleUIPrefabName(kind));
    _figure->SetTint(isCaught ? 0.0f : 1.0f, look.uncaughtCattle);
    _name->SetKey(row ? row->nameIdentifier : NonPlayerEntityInfoPopup::SomeAnimal);
    _isCaught = isCaught;
    _states->SetState(isCaught ? NotebookCattleState::Caught : NotebookCattleState::Unknown);
    _new->SetActive(isNew);
}

void CattleYardSlotDisplay::OpenPlate()
{
    if (_isCaught)
        _events->Ask(OpenPopup(NonPlayerEntityInfoPopupPayload{_kind, _biome}));
}

void CattleFamilyDisplay::Describe(Fields<CattleFamilyDisplay>& fields)
{
    fields.Add<&CattleFamilyDisplay::slots>("slots");
}

// --- the book

void NotebookPopup::Describe(Fields<NotebookPopup>& fields)
{
    fields.Add<&NotebookPopup::_craftingCategories>("craftingCategories");
    fields.Add<&NotebookPopup::_cattleCategories>("cattleCategories");
    fields.Add<&NotebookPopup::_recipes>("recipes");
    fields.Add<&NotebookPopup::_recipeCells>("recipeCells");
    fields.Add<&NotebookPopup::_cattle>("cattle");
    fields.Add<&NotebookPopup::_cattleCells>("cattleCells");
    fields.Add<&NotebookPopup::_craftingCategory>("craftingCategory");
    fields.Add<&NotebookPopup::_cattleCategory>("cattleCategory");
    fields.Add<&NotebookPopup::_recipeCell>("recipeCell");
    fields.Add<&NotebookPopup::_cattleFamily>("cattleFamily");
    fields.Add<&NotebookPopup::_blankPage>("blankPage");
    fields.Add<&NotebookPopup::_allHomePage>("allHomePage");
}

void NotebookPopup::OnShow()
{
    AddPage(false, "icon-home", _texts->Get("STR_BUILDINGS"), _buildings->IsThereAnyNewBuildingUpgrade(),
            [this] { ShowBuildings(); });
    for (const auto& [type, look] : _settings->Get<ItemTypeSettings>().types)
    {
        const auto recipes = _crafters->GetRecipes(type);
        const bool isNew =
            std::ranges::any_of(recipes, [this](const auto* stack) { return _crafters->IsNewInNotebook(*stack); });
        AddPage(false, look.icon.name, _texts->Get(look.name.key), isNew, [this, type] { ShowItems(type); });
    }
    for (const auto& [biome, look] : _settings->Get<BiomeLooks>().looks)
    {
        const BiomeRow* const row = _config->biomes.Find(biome);
        AddPage(true, look.icon.name, row ? _texts->Get(row->nameIdentifier) : NameOf(biome), _yards->HasUnseen(biome),
                [this, biome] { ShowCattle(biome); });
    }
    const int last = std::exchange(_crafters->shownNotebookPage, -1);
    Open(std::clamp(last, 0, static_cast<int>(_pages.size()) - 1));
}

void NotebookPopup::AddPage(bool isCattle, const std::string& icon, std::string_view name, bool isNew,
                            std::function<void()> show)
{
    GameObject& column = isCattle ? *_cattleCategories : *_craftingCategories;
    auto& category = _templates->Create<CategoryDisplay>(isCattle ? _cattleCategory : _craftingCategory, &column);
    category.GetObject().SetName(std::string(name));
    const int number = static_cast<int>(_pages.size());
    category.Setup(icon, name, isNew, [this, number] { Open(number); });
    _pages.push_back({&category, std::move(show), isCattle});
}

void NotebookPopup::Open(int page)
{
    const int last = std::exchange(_crafters->shownNotebookPage, page);
    if (last == page)
        return;
    if (last >= 0)
        _pages[static_cast<std::size_t>(last)].category->SetSelected(false);
    const Page& opened = _pages[static_cast<std::size_t>(page)];
    opened.category->SetSelected(true);
    _recipes->GetObject().SetActive(!opened.isCattle);
    _cattle->GetObject().SetActive(opened.isCattle);
    opened.show();
    (opened.isCattle ? _cattle : _recipes)->SetPart(AxisY, 0);
}

void NotebookPopup::OnHide()
{
    _crafters->MarkSeenInNotebook(_recipesShown);
    _yards->MarkAsSeen(_cattleShown);
    _buildings->MarkBuildingUpgradeAsSeen(_buildingsShown);
}

RecipeDisplay& NotebookPopup::GetCell(std::size_t index)
{
    const auto cells = _recipeCells->GetChildren();
    if (index >= cells.size())
        return _templates->Create<RecipeDisplay>(_recipeCell, _recipeCells.Get());
    cells[index]->SetActive(true);
    return cells[index]->Get<RecipeDisplay>();
}

void NotebookPopup::HideCells(std::size_t count)
{
    for (std::size_t i = count; i < _recipeCells->GetChildren().size(); ++i)
        _recipeCells->GetChildren()[i]->SetActive(false);
}

void NotebookPopup::ShowBuildings()
{
    std::vector<const BuildingRow*> buildings;
    for (const BuildingRow& building : _config->buildings)
        if (building.showInNotebook && _buildings->FindCurrentLevel(building.buildingId))
            buildings.push_back(&building);
    HideCells(buildings.size());
    AddEach(std::move(buildings), [this, next = std::size_t(0)](const BuildingRow* building) mutable {
        const BuildingUpgradeRow& step = *_buildings->FindCurrentLevel(building->buildingId);
        GetCell(next++).Show(*building, step, !_buildings->IsBuildingUpgradeLocked(step),
                             _buildings->IsTheBuildingUpgradeNew(building->buildingId));
        AddOnce(_buildingsShown, building->buildingId);
    });
}

void NotebookPopup::ShowItems(ItemType type)
{
    const auto recipes = _crafters->GetRecipes(type);
    HideCells(recipes.size());
    AddEach(recipes, [this, next = std::size_t(0)](const CraftingRecipeStackInfo* stack) mutable {
        GetCell(next++).Show(*stack, _items->GetInfo(stack->recipe->itemId).item->nameIdentifier,
                             _crafters->IsNewInNotebook(*stack));
        AddOnce(_recipesShown, stack->recipe->id);
    });
}

// As many places as there are kinds.
void NotebookPopup::ShowCattle(BiomeId biome)
{
    _cattleCells->DestroyChildren();
    const BiomeLook& look = *_settings->Get<BiomeLooks>().looks.Find(biome);
    CattleFamilyDisplay* family = nullptr;
    std::size_t next = 0;
    for (const NonPlayerEntityId kind : _yards->GetKinds(biome))
    {
        if (!family || next >= family->slots.size())
        {
            family = &_templates->Create<CattleFamilyDisplay>(_cattleFamily, _cattleCells.Get());
            next = 0;
        }
        family->slots[next++]->Setup(kind, biome, look, _yards->IsCaught(kind), _yards->IsUnseen(kind));
        AddOnce(_cattleShown, kind);
    }
    for (; family && next < family->slots.size(); ++next)
        family->slots[next]->GetObject().SetActive(false);
    if (_cattleCells->GetChildren().size() % 2 == 0)
        return;
    const auto isCaught = [this](NonPlayerEntityId kind) {
        return _yards->IsCaught(kind);
    };
    const bool areAllHome = std::ranges::all_of(_yards->GetKinds(biome), isCaught);
    _templates->Create(areAllHome ? _allHomePage : _blankPage, _cattleCells.Get());
}
