/*
 * Describes the exception being handled by rethrowing it, and logs that text with a stack.
 */
#include "base/Guard.h"

#include <exception>

#include "base/Log.h"
#include "base/Stack.h"

std::string CurrentExceptionMessage() {
    try {
        // Without a current exception, this would call std::terminate.
        throw;
    } catch (const std::exception& exception) {
        return exception.what();
    } catch (...) {
        return "unknown exception";
    }
}

void LogCurrentException() {
    Log::Write({CurrentExceptionMessage(), Stack::OfLastThrow().Text(), LogLevel::Exception});
}
