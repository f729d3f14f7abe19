/*
 * Holds the switch, the mode and the sub-patch versions of a fast source update.
 */
namespace Nimbra.Porpex;

public sealed class FastSourceUpdateInfo
{
    public bool useFastSourceUpdate;
    public int fastUpdateMode = 1;

    /// <summary>Versions by the numbers of sub-patches.</summary>
    public Dictionary<int, string>? subpatchInfo;

    /// <summary>
    /// The copy is shallow: both objects share one subpatchInfo dictionary, so a changed entry
    /// shows in both.
    /// </summary>
    public FastSourceUpdateInfo Copy() => (FastSourceUpdateInfo)MemberwiseClone();
}
