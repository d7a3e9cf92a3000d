/*
 * Packs the tables of a test into one bundle and loads it in place of the shipped content. The
 * data folder must be switched before the loading, which takes the asset path from it.
 */
#include "tests/support/TablesTest.h"

#include "base/Strings.h"
#include "engine/storage/Folders.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/TestStore.h"

void TablesTest::Ship(const std::map<std::string, std::string>& tables) {
    TestBundle bundle{"tables.ab", {}, {}};
    for (const auto& [name, text] : tables) {
        // The name is put in lower case, so "Items" is stored as "items.tsv.txt".
        bundle.assets["assets/vt6/vt6demo/resourceroot/config/" + Strings::ToLower(name) + ".tsv.txt"] = text;
    }
    WriteStore(folder_, {bundle});
    Folders::SetData(folder_.Path());
    LoadShippedBundles();
}
