/*
 * Keeps the slot table through which references find living objects. The constructor enters an
 * object with its id, and `Expire` clears the slot for reuse. A reference compares ids, so a new
 * object in an old slot does not revive it.
 */
#include "engine/object/Object.h"

#include <cassert>
#include <vector>

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "base/Stack.h"
#include "engine/object/Ref.h"

namespace {

Immortal<std::vector<uint32_t>> gFreeSlots;

int gLastId = 0;

}  // namespace

// Empty references use slot 0, so the table needs this slot even before the first object is created.
constinit const Object::Slot* Object::slots_ = std::data(kEmptyTable);

std::vector<Object::Slot>& Object::Slots() {
    static Immortal<std::vector<Slot>> slots;
    return *slots;
}

Object::Object() : id_(++gLastId) {
    assert(OnMainThread());
    auto& table = Slots();
    auto& free = *gFreeSlots;
    if (table.empty()) table.emplace_back();
    if (free.empty()) {
        free.push_back(static_cast<uint32_t>(table.size()));
        table.emplace_back();
        // Growth may move the table, which would leave `slots_` dangling.
        slots_ = table.data();
    }
    slot_ = free.back();
    free.pop_back();
    table[slot_] = {this, id_};
}

Object::~Object() { Expire(); }

void Object::Expire() {
    // The destructor calls this again after a tear-down. Without the check, slot 0 would enter the
    // free list and empty references could find an object.
    if (!IsAlive()) return;
    Slots()[slot_] = {};
    gFreeSlots->push_back(slot_);
    slot_ = 0;
}

void ThrowEmptyRef(const ObjectRef& reference, const std::type_info& type) {
    const char* state = reference.InstanceId() == 0 ? "is missing" : "has been destroyed";
    throw EmptyRefError(Format("A {0} was used that {1}", ShortTypeName(type), state));
}
