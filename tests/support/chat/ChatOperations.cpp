/*
 * Turns a JSON array such as ["LeaveMucRoom","room"] into a call of the chat client. The name in
 * the first element selects the branch, and the other elements are parsed as the types that the
 * operation takes. Operations with a result return it as JSON, the others an empty value. A wrong
 * name or number of arguments throws before anything is called. The codecs stand first, because a
 * template specialization must be declared before its first use.
 */
#include "tests/support/chat/ChatOperations.h"

#include "base/Format.h"

// Arguments and results for which the chat has no JSON format.

template <>
struct FieldCodec<DateTime> {
    static void Read(DateTime& time, const Json& json, FieldReader&) {
        constexpr int64_t kLastTick = 3'155'378'975'999'999'999;
        time.ticks = json.AsInteger();
        // Both bounds are allowed values. The ticks are already stored when this throws, so the
        // caller must drop the object.
        if (time.ticks < 0 || time.ticks > kLastTick) throw JsonTypeError("the time is out of range");
    }
    static Json Write(DateTime time) { return time.ticks; }
};

template <class Value>
struct FieldCodec<OrderedMap<std::string, Value>> {
    static void Read(OrderedMap<std::string, Value>& values, const Json& json, FieldReader& reader) {
        // Creates each entry and then reads into it. The map is not cleared, so entries that it
        // already has stay unless the JSON has the same key.
        for (const auto& [key, value] : json.AsObject()) FieldCodec<Value>::Read(values[key], value, reader);
    }
    static Json Write(const OrderedMap<std::string, Value>& values) {
        Json::Members members;
        for (const auto& [key, value] : values) members.emplace_back(key, ToJson(value));
        return members;
    }
};

namespace {

namespace Chat = Qelt::Chat;
using Chat::ChatImplement;

// Reads through a pointer, so that the caller can tell a missing payload from one with default
// members.
template <class Value>
Chat::SharedPayloadValue ReadValueAs(const Json& json) {
    return *FromJson<std::shared_ptr<Value>>(json);
}

/// The member "payloadTypeInEnum" selects the class.
Chat::SharedPayloadValue ReadPayloadValue(const Json& json) {
    // The JSON is read twice: first as the base class to learn the type, then as the class for
    // that type, because the first object lacks the members of the derived class. Without a
    // payload the result is null, and a type that has no case below is passed on as the base
    // object.
    const Chat::SharedPayloadValue base = ReadValueAs<Chat::PayloadValueBase>(json);
    if (!base) return nullptr;
    switch (base->payloadTypeInEnum) {
        case Chat::PayloadType::TextType: return ReadValueAs<Chat::TextPayloadVal>(json);
        case Chat::PayloadType::ImageType: return ReadValueAs<Chat::ImagePayloadVal>(json);
        case Chat::PayloadType::AudioType: return ReadValueAs<Chat::AudioPayloadVal>(json);
        case Chat::PayloadType::VideoType: return ReadValueAs<Chat::VideoPayloadVal>(json);
        case Chat::PayloadType::UserdefinedType: return ReadValueAs<Chat::UserDefinedPayloadVal>(json);
    }
    return base;
}

/// The arguments of a call, each parsed as the type that the operation needs.
class ChatArguments {
public:
    explicit ChatArguments(const Json::Array& call) : call_(call) {}

    // Returns false for another name, so that the caller can try the next one. Once the name fits,
    // a wrong number of arguments throws. `count` leaves out the name, so "SendMessage" with 4
    // arguments needs an array of 5 elements.
    bool AreFor(std::string_view operation, size_t count) const {
        if (call_.at(0).AsString() != operation) return false;
        if (call_.size() != count + 1) throw std::runtime_error(Format("{0} needs {1} arguments", operation, count));
        return true;
    }

    /// Positions start at 1.
    template <class T>
    T At(size_t position) const {
        // The position is also the index, because element 0 is the name. Call this only after
        // `AreFor` has returned true, which ensures that the element exists.
        const Result<T> value = FromJson<T>(call_[position]);
        if (!value) throw std::runtime_error(Format("argument {0}: {1}", position, value.Error()));
        return *value;
    }
    std::string Text(size_t position) const { return At<std::string>(position); }
    OptionalText TextOrNull(size_t position) const { return At<OptionalText>(position); }

    /// Null means no ids. A null element becomes an empty id.
    std::vector<std::string> Ids(size_t position) const {
        if (call_[position].IsNull()) return {};
        std::vector<std::string> ids;
        for (const auto& id : At<std::vector<OptionalText>>(position)) ids.push_back(id.value_or(""));
        return ids;
    }

private:
    // Only a reference, so the array must outlive this object.
    const Json::Array& call_;
};

}  // namespace

Json CallChatOperation(Chat::ChatClient& chat, const Json::Array& call) {
    const ChatArguments arguments(call);
    if (arguments.AreFor("IsOnline", 0)) return chat.IsOnline();
    // Without a list there is nothing to convert, and the result is an empty value.
    if (arguments.AreFor("GetSessionList", 0)) return chat.GetSessionList() ? ToJson(*chat.GetSessionList()) : Json();
    if (arguments.AreFor("SendMessage", 4)) {
        // The payload does not go through `At`, because its class depends on its own content.
        return chat.SendMessage(arguments.Text(1), arguments.At<Chat::MsgType>(2), ReadPayloadValue(call[3]),
                                arguments.TextOrNull(4));
    }

    if (arguments.AreFor("Login", 4)) {
        chat.Login(arguments.TextOrNull(1), arguments.TextOrNull(2), arguments.TextOrNull(3), arguments.At<int>(4));
    } else if (arguments.AreFor("SetInternalLogEnable", 1)) {
        chat.SetInternalLogEnable(arguments.At<bool>(1));
    } else if (arguments.AreFor("EnterMucRoom", 2)) {
        chat.EnterMucRoom(arguments.Text(1), arguments.TextOrNull(2));
    } else if (arguments.AreFor("LeaveMucRoom", 1)) {
        chat.LeaveMucRoom(arguments.Text(1));
    } else if (arguments.AreFor("GetMucRoomMember", 1)) {
        chat.GetMucRoomMember(arguments.Text(1));
    } else if (arguments.AreFor("ChangeMucRoomTitle", 2)) {
        ChatImplement::ChangeMucRoomTitle(arguments.Text(1), arguments.Text(2));
    } else if (arguments.AreFor("ChangeRoleOfMucRoomMember", 3)) {
        ChatImplement::ChangeRoleOfMucRoomMember(arguments.Text(1), arguments.Text(2), arguments.At<Chat::MucRole>(3));
    } else if (arguments.AreFor("GetHistoryMessageByTimeStamp", 4)) {
        chat.GetHistoryMessageByTimeStamp(arguments.Text(1), arguments.At<DateTime>(2), arguments.At<bool>(3),
                                          arguments.At<int>(4));
    } else if (arguments.AreFor("GetHistoryMessage", 4)) {
        // This operation takes a plain string, so a null in the JSON is passed as an empty text.
        ChatImplement::GetHistoryMessage(arguments.Text(1), arguments.TextOrNull(2).value_or(""), arguments.At<bool>(3),
                                         arguments.At<int>(4));
    } else if (arguments.AreFor("UpdateMetaInSessionInfo", 1)) {
        // A null argument is accepted but calls nothing. The check is inside the branch, so that
        // the name still counts as known.
        if (!call[1].IsNull()) chat.UpdateMetaInSessionInfo(arguments.At<Chat::SessionMetas>(1));
    } else if (arguments.AreFor("ClearLatestMessageInSession", 1)) {
        chat.ClearLatestMessageInSession(arguments.Ids(1));
    } else if (arguments.AreFor("DeleteSession", 1)) {
        chat.DeleteSession(arguments.Ids(1));
    } else {
        throw std::runtime_error("there is no operation " + call[0].ToString());
    }
    return {};
}
