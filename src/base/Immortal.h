#pragma once

/// The one `T` of the process: made at first use and never destroyed, so that a thread which is still running at the
/// exit finds it whole. Static services keep their state in it.
template <class T>
T& Immortal() {
    static T* const instance = new T();
    return *instance;
}
