/*
 * Registers the component and describes `root` as its one field.
 */
#include "ui/behaviours/GetRootNode.h"

REGISTER_TYPE(GetRootNode);

void GetRootNode::Describe(Fields& fields) { fields.Field("root", &GetRootNode::root); }
