#pragma once

#include <array>
#include <optional>

#include "app/account/LoginPanel.h"
#include "app/login/CharacterData.h"

class RecyclingList;

namespace UI {

/// The characters stored on this device, two in each row, and a last entry that creates a new character.
class UIRoleSwitch final : public LoginPanel {
public:
    enum class ItemType { CreateRole, RoleItem };

    struct RoleSwitchListItem {
        ItemType m_ItemType = ItemType::CreateRole;
        /// Null for the entry that creates a character.
        CharacterPtr m_Data = nullptr;
    };

    void Refresh() override { RefreshUI(); }

private:
    static constexpr size_t c_ListItemLineCnt = 2;
    using Row = std::array<std::optional<RoleSwitchListItem>, c_ListItemLineCnt>;

    std::string assetPath() const override { return "Login/UiLoginRoleSwitch"; }
    void OnLoad() override;

    void InitLoopListView();
    void RefreshUI();
    /// Returns the entries in display order: the cached characters by server id, then the entry that creates a
    /// character. Sorts the cached characters of `LoginMgr` too.
    static std::vector<RoleSwitchListItem> GetAllListDatas();
    static bool RoleComparer(const CharacterPtr& x, const CharacterPtr& y) { return x->serverid < y->serverid; }

    Ref<SceneObject> OnGetItemByIndex(RecyclingList& list, int index);
    void SetData(SceneObject& row, const Row& entries);
    /// Returns the first (`side` 0) or the second (1) entry of a row.
    static SceneObject& InitRoleItem(const SceneObject& row, size_t side);
    void UpdateItem(SceneObject& row, SceneObject& half, const std::optional<RoleSwitchListItem>& entry);
    void SetCreateRoleItemData(SceneObject& row, const SceneObject& half);
    void SetRoleItemData(SceneObject& half, const CharacterPtr& character);

    void LoginRole(CharacterPtr character);
    void DoLoginRole(CharacterPtr character);
    static void OnCreateRoleClick();

    Ref<RecyclingList> m_ListView;
    Ref<SceneObject> m_AccountCreateItem;
    std::vector<Row> m_CharacterDatas;
    /// The height of the list in the template. If the rows need less height, the card is shortened.
    float fullListHeight_ = 0;
};

}  // namespace UI
