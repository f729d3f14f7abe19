namespace Halvor.Plugins.Updates;

enum VersionTask
{
    Program,
    Code,

    /// <summary>The code again, byte by byte.</summary>
    Check,
}
