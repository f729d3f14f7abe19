/*
 * Holds the data number that APPVERSION puts last in its text.
 */
namespace QMRSMobile;

public struct DATAVERSION
{
    public ushort DataVersion;
}
