// The same shader under the name that the viewer of region levels uses.
#pragma include Plivet/ColorTransparent
