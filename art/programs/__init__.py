"""The drawing programs. The build runs each module separately, and only if a file that it imports has changed. Its
`pictures()` yields (asset path, text)."""
