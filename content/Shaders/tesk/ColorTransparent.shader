// The same as Plivet/ColorTransparent, under the name that the viewer of region levels uses.
#pragma include Plivet/ColorTransparent
