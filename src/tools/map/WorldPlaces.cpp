/*
 * Reads the example places from a JSON file. `FromJson` fills the structs through their `Describe`
 * functions, which pair a field name with each member.
 */
#include "tools/map/WorldPlaces.h"

#include "base/FieldCodecs.h"
#include "base/Log.h"
#include "engine/maths/MathsFields.h"
#include "map/file/MapModuleResourceMgr.h"

namespace Qelt::Map {

void WorldPlaces::Place::Describe(Fields& fields) {
    fields.Field("prefab", &Place::prefab);
    fields.Field("position", &Place::position);
}

void WorldPlaces::Route::Describe(Fields& fields) {
    fields.Field("prefab", &Route::prefab);
    fields.Field("color", &Route::color);
    fields.Field("from", &Route::from);
    fields.Field("to", &Route::to);
    fields.Field("walked", &Route::walked);
}

void WorldPlaces::Describe(Fields& fields) {
    fields.Field("cityRadius", &WorldPlaces::cityRadius);
    fields.Field("cities", &WorldPlaces::cities);
    fields.Field("spots", &WorldPlaces::spots);
    fields.Field("signs", &WorldPlaces::signs);
    fields.Field("marches", &WorldPlaces::marches);
}

WorldPlaces WorldPlaces::Load() {
    const std::string path = "Assets/Res/Map/MapData/places.bytes";
    // An unreadable file becomes empty text, which is not valid JSON, so it ends in the same error
    // branch as a broken file.
    const Result<Json> json = Json::Parse(AsText(Utils::GetBytes(path).value_or(Bytes())));
    // After a failed parse, this converts an empty `Json` and the result is ignored. The log then
    // gives the parse error.
    const Result<WorldPlaces> places = FromJson<WorldPlaces>(json ? *json : Json());
    if (json && places) return *places;
    Log::Error(path + " is unusable: " + (json ? places.Error() : json.Error()));
    return {};
}

}  // namespace Qelt::Map
