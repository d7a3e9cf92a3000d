"""The drawing programs. The build runs each module separately, and only if the module or a file that it imports has
changed. Its `pictures()` yields (asset path, text or bytes)."""
