namespace QMRSMobile;

/// <summary>The version of the files that the resource core has found.</summary>
public struct GLOBBINVERSIONINFO
{
    public ushort MajorVersion_Number, MinorVersion_Number, Revision_Number, DataVersion;
}
