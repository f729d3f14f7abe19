namespace QMRSMobile;

/// <summary>What a core's error code says.</summary>
public struct ErrorCodeInfo
{
    public bool m_bCheckOk;

    /// <summary>An <see cref="error_type"/>.</summary>
    public int m_nErrorType;

    public int m_nFirstModule, m_nSecondModule, m_nInsideErrorType, m_nErrorCodeDetail, m_nErrorCode, m_nLastCheckError;
}
