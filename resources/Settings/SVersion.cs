/*
 * Holds version numbers; PlatformConfig joins the first three into AppVersion.
 */
namespace ZResource;

public sealed class SVersion
{
    public int Major { get; set; }
    public int Minor { get; set; }
    public int Patch { get; set; }
    public int BuildNumber { get; set; }
}
