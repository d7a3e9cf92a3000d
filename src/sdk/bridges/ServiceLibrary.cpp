#include "sdk/bridges/ServiceLibrary.h"

namespace Zorv {

SharedLibrary& ServiceLibrary::Library() {
    struct Opened {
        SharedLibrary library{kName};
    };
    static Immortal<Opened> opened;
    return opened->library;
}

}  // namespace Zorv
