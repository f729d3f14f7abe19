using VeltEngine.Platform;

namespace Nimbra;

public sealed unsafe class NimbraCore
{
    static bool hasInit;

    public static NimbraCore Instance { get; } = new();

    /// <summary>Only the first time in a run, however that ends.</summary>
    public int Initialize()
    {
        if (hasInit)
            return 0;
        hasInit = true;
        return NimbraLibrary.nimbracore_init(null, 0);
    }
}
