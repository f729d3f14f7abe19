/*
 * Holds a version as three unsigned 16-bit parts, each from 0 to 65535.
 */
namespace QMRSMobile;

public struct PROGRAMMEVERSION
{
    public ushort MajorVersion_Number, MinorVersion_Number, Revision_Number;
}
