/*
 * Looks up the process's effective user in the system's user database.
 */
#include "engine/device/UserName.h"

#include <pwd.h>
#include <unistd.h>

std::string UserName() {
    const passwd* const user = getpwuid(geteuid());
    return user ? user->pw_name : "";
}
