"""Solid meshes for the tool scenes, with vertex colours and normals. Begin at shapes.py."""
