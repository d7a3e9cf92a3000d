// The same flat colour under the name by which the viewer of region levels asks for it.
#pragma include Plivet/ColorTransparent
