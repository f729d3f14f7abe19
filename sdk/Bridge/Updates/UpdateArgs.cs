namespace Halvor.Plugins.HotUpdate;

/// <param name="IsForce">The player cannot go on with the installed version.</param>
public readonly record struct UpdateArgs(bool IsSuccess, bool NeedUpdate, string? Version, bool IsForce)
{
    public static UpdateArgs CreateDefaultArgs() => new(true, false, null, false);
}
