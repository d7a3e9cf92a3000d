/*
 * Applies a class's list of stored fields to objects whose type is known only at run time. Each
 * function walks the table, finds a field's memory by its offset, and leaves the work to the
 * functions of its `FieldType`. The record must therefore be of the class that the table
 * describes, because nothing here can check it.
 */
#include "base/Describe.h"

#include <algorithm>

#include "base/Format.h"

namespace {

class StrictReader : public FieldReader {
public:
    void AddProblem(const Json&, const std::string& problem) override {
        // Keeps the first problem and ignores later ones.
        if (status) status = Failure{problem};
    }

    Status status;
};

}  // namespace

// Returns the first field with this name, or null. The pointer refers to an element of `fields_`,
// so adding a field may invalidate it.
const StoredField* Fields::Find(std::string_view name) const {
    const auto field = std::ranges::find(fields_, name, &StoredField::name);
    return field == fields_.end() ? nullptr : &*field;
}

bool Fields::HasOperation(std::string_view name) const {
    return std::ranges::any_of(operations_, [name](const auto& operation) { return operation.first == name; });
}

void Fields::Read(void* record, const Json& json, FieldReader& reader) const {
    // The JSON drives the loop, so fields that it does not name keep their values.
    for (const auto& [name, value] : json.AsObject()) {
        const StoredField* field = Find(name);
        if (!field) {
            reader.AddProblem(value, Format("unknown field \"{0}\"", name));
            continue;
        }
        try {
            field->type->read(field->In(record), value, reader);
        } catch (const std::runtime_error& error) {
            reader.AddProblem(value, Format("field \"{0}\": {1}", name, error.what()));
        }
    }
}

Json Fields::Write(const void* record) const {
    Json::Members members;
    for (const StoredField& field : fields_) members.emplace_back(field.name, field.type->write(field.In(record)));
    return members;
}

void Fields::Assign(void* record, const void* source) const {
    for (const StoredField& field : fields_) field.type->assign(field.In(record), field.In(source));
}

void Fields::Relink(void* record, Relinker& relinker) const {
    // Does nothing for types whose codec has no `Relink`.
    for (const StoredField& field : fields_) field.type->relink(field.In(record), relinker);
}

bool Fields::Call(void* record, std::string_view operation, const Json& argument, FieldReader& reader) const {
    for (const auto& [name, caller] : operations_) {
        if (name != operation) continue;
        // Exceptions from reading the argument or from the operation itself reach the caller,
        // unlike those in `Read`.
        caller(record, argument, reader);
        return true;
    }
    return false;
}

void Fields::Add(std::string_view name, Caller caller) { operations_.emplace_back(name, std::move(caller)); }

// Problems arrive in two ways, through the reader or as an exception, and both end up in the same
// status. After a failure, `value` may be partly changed, because reading can continue past a
// problem.
Status ReadStrictly(void* value, const FieldType& type, const Json& json) {
    StrictReader reader;
    try {
        type.read(value, json, reader);
    } catch (const std::runtime_error& error) {
        reader.AddProblem(json, error.what());
    }
    return reader.status;
}
