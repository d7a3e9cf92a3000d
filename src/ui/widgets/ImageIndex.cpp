/*
 * Registers the component and describes its key as a field.
 */
#include "ui/widgets/ImageIndex.h"

REGISTER_TYPE(ImageIndex);

void ImageIndex::Describe(Fields& fields) {
    Component::Describe(fields);
    fields.Field("LocalizationIndex", &ImageIndex::LocalizationIndex);
}
