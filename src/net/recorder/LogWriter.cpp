/*
 * Appends log records to a dated file on a thread that the caller supplies, flushing the file
 * after each record.
 */
#include "net/recorder/LogWriter.h"

#include "base/DateTime.h"
#include "base/Format.h"
#include "base/Log.h"
#include "engine/loop/Time.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

namespace Logger {

LogWriter::LogWriter(ActionThread& thread) : thread_(thread) {
    const std::string day = DateTime{Time::LocalTicks()}.ToString("yyyyMMdd");
    const Files::Path path = Folders::Persistent() / "log" / Format("log_{0}.txt", day);
    // `Files::Append` creates the folder and, unlike `open`, returns the reason for a failure.
    if (const Status made = Files::Append(path, {})) {
        file_.open(path, std::ios::app | std::ios::binary);
    } else {
        Log::Error(made.Error());
    }
}

void LogWriter::WriteLog(std::string record) {
    // The action captures `this`, so the destructor has to flush the queue before the members go
    // away.
    thread_.Add([this, record = std::move(record)] { Write(record); });
}

void LogWriter::Write(const std::string& record) {
    const std::lock_guard lock(mutex_);
    // A stream that has failed ignores further output, so an earlier error is cleared to give this
    // record a chance.
    file_.clear();
    file_ << record << std::endl;
}

void LogWriter::Release() {
    // Flushes before locking, because the queued writes need the same mutex.
    thread_.Flush();
    const std::lock_guard lock(mutex_);
    file_.close();
}

}  // namespace Logger
