namespace Nimbra.Porpex;

/// <summary>What the core has told since it was last asked.</summary>
sealed class UpdateVariables
{
    public uint uErr;
    public bool bGetVersion, bSuccess, bNoticeInstall;
    public string? ApkPath;
    public NewVersionInfo newVerInfo;
}
