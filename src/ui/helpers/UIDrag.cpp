/*
 * Stores the handlers and the army id; a repeated `Init` can replace single handlers, but
 * overwrites `armyId`.
 */
#include "ui/helpers/UIDrag.h"

REGISTER_TYPE(UIDrag);

void UIDrag::Init(Handler dragStartCallBack, Handler dragCallBack, Handler dragEndCallBack, int id) {
    if (dragStartCallBack) onStart_ = std::move(dragStartCallBack);
    if (dragCallBack) onDrag_ = std::move(dragCallBack);
    if (dragEndCallBack) onEnd_ = std::move(dragEndCallBack);
    armyId = id;
}
