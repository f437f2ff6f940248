/*
 * Makes InnerPage known as a component that templates can use.
 */
#include "ui/stack/InnerPage.h"

#include "engine/scene/Template.h"

COMPONENT(InnerPage)
