/*
 * Joins a program version and a data version into text such as 1.2.3.4.
 */
namespace QMRSMobile;

public struct APPVERSION
{
    public PROGRAMMEVERSION programmeVersion;
    public DATAVERSION dataVersion;

    public readonly string Text =>
        $"{programmeVersion.MajorVersion_Number}.{programmeVersion.MinorVersion_Number}.{programmeVersion.Revision_Number}.{dataVersion.DataVersion}";
}
