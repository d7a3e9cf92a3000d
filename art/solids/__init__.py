"""Solid meshes for the test scenes, with vertex colours and normals. Start with shapes.py."""
