#include "sdk/bridges/ServiceLibrary.h"

namespace Zorv {

SharedLibrary& ServiceLibrary::Library() {
    struct Opened {
        SharedLibrary library{kName};
    };
    return Immortal<Opened>().library;
}

}  // namespace Zorv
