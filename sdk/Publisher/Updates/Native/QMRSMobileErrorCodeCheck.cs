/*
 * Splits a packed error code into its bit fields and maps them to an error_type that can be shown
 * to a player. CheckQMRSErrorCode stores the code, reads the fields through the getters and picks
 * a mapping by the kind of error: download, system, module or version callback. Download errors
 * are split once more, since their detail holds a type and a code of its own. The getters without
 * a parameter read the stored code, so they answer for the last one checked.
 */
using static QMRSMobile.error_type;

namespace QMRSMobile;

/// <summary>
/// Tells what a core's error code means to a player. It has the detail in bits 0 to 19, the kind of error in 20 to 22, and the
/// module that had it in 23 to 25 and 26 to 31.
/// </summary>
public sealed class QMRSMobileErrorCodeCheck
{
    int m_nLastCheckErrorCode;

    public ErrorCodeInfo CheckQMRSErrorCode(int nErrorCode)
    {
        // Must be stored before the next step, because the four getters read this field and take
        // no argument.
        m_nLastCheckErrorCode = nErrorCode;
        var (first, second, inside, detail) = (GetFirstModuleType(), GetSecondModuleType(), GetErrorCodeType(), GetRealErrorCode());
        // Example: 0x15001C has kind 1 and detail 0x5001C. OfDownload finds type 5 and code 28 in
        // it, and OfSystem turns 28 into error_type_device_hasno_space. A kind 3 whose first
        // module is neither 0 nor 2 fails both guards and ends in the last arm.
        var (type, code) = inside switch
        {
            1 or 6 => OfDownload(detail),
            2 or 4 => (OfSystem(detail), detail),
            3 when first == 0 => (GetSecondModuleNoticeErrorType_Globbin(second, detail), detail),
            3 when first == 2 => (GetSecondModuleNoticeErrorType_Porpex(second, detail), detail),
            7 => (detail is >= 7 and <= 14 ? error_type_version_callback_auth_error : error_type_version_callback_error, detail),
            _ => (error_type_other_error, detail),
        };
        return new()
        {
            m_bCheckOk = true,
            m_nErrorType = (int)type,
            m_nFirstModule = first,
            m_nSecondModule = second,
            m_nInsideErrorType = inside,
            m_nErrorCodeDetail = detail,
            m_nErrorCode = code,
            m_nLastCheckError = nErrorCode,
        };
    }

    /// <summary>
    /// A negative code shifts in ones from the left, and the mask drops them.
    /// </summary>
    public int GetFirstModuleType() => m_nLastCheckErrorCode >> 23 & 0x7;
    /// <summary>
    /// No mask is needed as these are the top six bits, but the shift must be unsigned: 0xFC000000
    /// gives 63, where &gt;&gt; would give -1.
    /// </summary>
    public int GetSecondModuleType() => m_nLastCheckErrorCode >>> 26;
    public int GetErrorCodeType() => m_nLastCheckErrorCode >> 20 & 0x7;
    public int GetRealErrorCode() => m_nLastCheckErrorCode & 0xFFFFF;
    /// <summary>
    /// Takes a detail, not a whole code: bits 16 to 19 are the download type, and the low 16 bits
    /// are the code beneath it.
    /// </summary>
    public int GetDownloadErrorType(int nErrorCode) => nErrorCode >> 16 & 0xF;
    public int GetReadDownloadErrorCode(int nErrorCode) => nErrorCode & 0xFFFF;

    (error_type, int) OfDownload(int detail)
    {
        var code = GetReadDownloadErrorCode(detail);
        // A timeout keeps the whole detail, type bits included, so 0x10005 is reported as 65541;
        // the other arms report just the low 16 bits.
        return GetDownloadErrorType(detail) switch
        {
            1 => (error_type_net_timeout, detail),
            2 => (error_type_network, code),
            5 => (OfSystem(code), code),
            _ => (error_type_other_error, code),
        };
    }

    // Systems number a full disk in different ways.
    static error_type OfSystem(int code) => code is 28 or 39 or 112 ? error_type_device_hasno_space : error_type_other_system_error;

    static error_type GetSecondModuleNoticeErrorType_Globbin(int second, int detail) => (second, detail) switch
    {
        (1, >= 12 and <= 14) or (3, 4) or (5, 2 or 7 or 8) => error_type_other_system_error,
        (1, 47) => error_type_net_timeout,
        _ => error_type_other_error,
    };

    /// <summary>
    /// The narrow arm for module 2 has to stand before the general one: detail 16 means the version
    /// cannot update, while detail 18 falls through to a network error.
    /// </summary>
    static error_type GetSecondModuleNoticeErrorType_Porpex(int second, int detail) => (second, detail) switch
    {
        (2, (>= 15 and <= 17) or 22) => error_type_cur_version_not_support_update,
        (2, _) => error_type_network,
        (5, 4) => error_type_other_system_error,
        (5, 4006) or (10, 7 or 14 or 15) => error_type_cur_net_not_support_update,
        (6, _) => error_type_can_not_sure,
        _ => error_type_other_error,
    };
}
