namespace nimbra_voice;

/// <summary>What the voice engine tells, always from inside its poll.</summary>
public interface INimbraVoiceNotify
{
    event Action<NimbraVoiceCode, string, int>? OnJoinRoomComplete;
    event Action<NimbraVoiceCode, string, int>? OnQuitRoomComplete;

    /// <summary>The last argument is the member's open id.</summary>
    event Action<NimbraVoiceCode, string, int, string>? OnRoomMemberInfo;

    /// <summary>Both languages, the text in both, the file's id, its duration and its path.</summary>
    event Action<NimbraVoiceCode, int, int, string, string, string, int, string>? OnRSTS;
    event Action<NimbraVoiceCode>? OnApplyMessageKeyComplete;

    /// <summary>Path and id of the file.</summary>
    event Action<NimbraVoiceCode, string, string>? OnUploadReccordFileComplete;

    /// <inheritdoc cref="OnUploadReccordFileComplete"/>
    event Action<NimbraVoiceCode, string, string>? OnDownloadRecordFileComplete;
    event Action<NimbraVoiceCode, string>? OnPlayRecordFilComplete;
    event Action<NimbraVoiceCode, string>? OnReportPlayer;

    /// <summary>Text, open id and id of the file.</summary>
    event Action<NimbraVoiceCode, string, string, string>? OnSTTReport;
    event Action<NimbraVoiceEvent, string>? OnEvent;
    event Action<int>? OnMicState;
    event Action<NimbraVoiceCode, string, int>? OnStatusUpdate;
}
