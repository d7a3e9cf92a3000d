"""Writes ".mesh" files; src/engine/graphics/assets/MeshFile.h describes the format."""
import struct

_COLORS, _UVS, _LIT = 1, 2, 4


def mesh_file(positions, triangles, colors=None, uvs=None, lit=False):
    """Returns the bytes of a mesh. Positions are (x, y, z). Triangles are three indices in clockwise order, seen
    from the front. Colours are (r, g, b, a) from 0 to 255 and uvs are (u, v), one for each position."""
    flags = (_COLORS if colors else 0) | (_UVS if uvs else 0) | (_LIT if lit else 0)
    indices = [index for triangle in triangles for index in triangle]
    parts = [b"MESH", struct.pack("<3I", flags, len(positions), len(indices))]
    for number, position in enumerate(positions):
        parts.append(struct.pack("<3f", *position))
        if colors:
            parts.append(bytes(colors[number]))
        if uvs:
            parts.append(struct.pack("<2f", *uvs[number]))
    parts.append(struct.pack(f"<{len(indices)}{'I' if len(positions) > 65536 else 'H'}", *indices))
    return b"".join(parts)
