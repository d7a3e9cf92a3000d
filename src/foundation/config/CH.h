#pragma once

#include "base/Immortal.h"
#include "base/OrderedMap.h"
#include "foundation/config/Column.h"
#include "foundation/config/Row.h"
#include "foundation/config/Table.h"

namespace Cfg::H {

/// Reads the config table whose rows have the class `T`. See `Table` for when the file is loaded. Lists and maps have
/// the order of the file.
template <std::derived_from<ICfg> T>
class CH {
public:
    using List = std::vector<Row<T>>;
    using Map = OrderedMap<int, Row<T>>;

    static Row<T> I(int id) { return static_cast<T*>(Storage().Find(id)); }

    static const List& RawList() {
        List& list = gState->list;
        const auto& rows = Storage().Rows();
        while (list.size() < rows.size()) list.push_back(static_cast<T*>(rows[list.size()]));
        return list;
    }

    static const Map& RawDict() {
        Map& map = gState->map;
        const List& rows = RawList();
        for (size_t index = map.Size(); index < rows.size(); ++index) map.Add(rows[index]->Id(), rows[index]);
        return map;
    }

    // The following two functions return copies of the list and the map. The rows themselves are not copied.

    static List Is() { return RawList(); }
    static Map Im() { return RawDict(); }

    static void LoadAllLine() {
        for (ICfg* row : Storage().Rows()) row->AfterInitialize();
    }

    static Table& Storage() { return gState->table; }

private:
    struct State {
        Table table{typeid(T), []() -> std::unique_ptr<ICfg> { return std::make_unique<T>(); }};
        List list;
        Map map;
    };
    static inline Immortal<State> gState;
};

}  // namespace Cfg::H
