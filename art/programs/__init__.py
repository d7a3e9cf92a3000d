"""The drawing programs. The build runs each module here by itself, and again only when a file that it imports changes.
Its `pictures()` yields (asset path, text)."""
