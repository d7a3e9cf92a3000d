/*
 * Builds the decoder's errors, each with its message, and returns them by value, so the caller
 * writes the `throw` itself.
 */
#include "protocol/streams/InvalidProtocolBufferException.h"

#include "base/Format.h"

namespace ProtoBuf {

using Invalid = InvalidProtocolBufferException;

// Also used when a record's length would pass the end of the enclosing record, before its content
// is read.
Invalid Invalid::TruncatedMessage() {
    return Invalid(
        "While parsing a protocol message, the input ended unexpectedly in the middle of a field.  This could mean "
        "either that the input has been truncated or that an embedded message misreported its own length.");
}

// Lengths are varints cast to `int32_t`, so FF FF FF FF 0F arrives as -1.
Invalid Invalid::NegativeSize() {
    return Invalid("CodedInputStream encountered an embedded string or message which claimed to have negative size.");
}

Invalid Invalid::MalformedVarint() { return Invalid("CodedInputStream encountered a malformed varint."); }

// `ReadTag` returns 0 for the end of the input, so a 0 that was really read must be an error.
Invalid Invalid::InvalidTag() { return Invalid("Protocol message contained an invalid tag (zero)."); }

Invalid Invalid::MoreDataAvailable() {
    return Invalid("Completed reading a message while more data was available in the stream.");
}

Invalid Invalid::RecursionLimitExceeded() {
    return Invalid(
        "Protocol message had too many levels of nesting.  May be malicious.  Use "
        "CodedInputStream.SetRecursionLimit() to increase the depth limit.");
}

Invalid Invalid::SizeLimitExceeded() {
    return Invalid(
        "Protocol message was too large.  May be malicious.  Use CodedInputStream.SetSizeLimit() to increase the size "
        "limit.");
}

Invalid Invalid::StrayEndGroup() {
    return Invalid(
        "SkipLastField called on an end-group tag, indicating that the corresponding start-group was missing");
}

// Takes field numbers rather than tags, which would also differ in the wire type.
Invalid Invalid::MismatchedEndGroup(int32_t startField, int32_t endField) {
    return Invalid(
        Format("Mismatched end-group tag. Started with field {0}; ended with field {1}", startField, endField));
}

}  // namespace ProtoBuf
