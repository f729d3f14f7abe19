/*
 * A class rather than a struct, so LateUpdate can clear IsOutdated while it walks the list.
 */
namespace ZResource;

sealed class FontUpdateNode(Font font)
{
    public Font Font => font;
    public bool IsOutdated { get; set; }
}
