using COM.Corvane.SDK;
using DAraz;
using nimbra_voice;
using Orvex.Utility;
using ZResource;
using static nimbra_voice.NimbraVoiceCode;

namespace Halvor.Plugins;

/// <summary>Lets players talk to each other in rooms, and send each other spoken messages.</summary>
public sealed partial class VoxloPlugin : IVoice, IPlugin, IGameLifeCycle
{
    const int KeyTimeout = 5000;

    INimbraVoice? _voxlo;

    public VoxloPlugin()
    {
        var folder = Path.Combine(ZPath.PersistentDataPath, "Voxlo");
        (_recordPath, _downloadPath) = (Path.Combine(folder, "record"), Path.Combine(folder, "download"));
        foreach (var path in new[] { _recordPath, _downloadPath })
        {
            Directory.CreateDirectory(path);
            RemoveOld(path);
        }
    }

    public event EventHandler<VoiceEventArgs>? OnInited;

    public string[] Capabilities => ["Voice"];

    /// <summary>Without a service of its own, players talk by way of the publisher's server.</summary>
    static string ServiceUrl => PublisherServer.Find("Voice") is var url && url.StartsWith("http", StringComparison.Ordinal) ? "udp" + url[url.IndexOf(':')..] : url;

    public void OnGameInit() { }
    public void OnGameUpdate(float deltaTime) => _voxlo?.Poll();

    public void OnGameFocus(bool isFocus)
    {
        if (isFocus)
            _voxlo?.Resume();
        else
            _voxlo?.Pause();
    }

    public void OnGameTerminal() { }

    public bool Init(string openID)
    {
        var engine = INimbraVoice.NimbraVoice.GetEngine();
        if (_voxlo != engine)
            Listen(_voxlo = engine);
        if (!Succeeds(_voxlo.SetAppInfo(NimbraConfig.Current.VoiceId, NimbraConfig.Current.VoiceKey, openID), "SetAppInfo"))
            return false;
        _voxlo.SetServerInfo(ServiceUrl, "");
        return Succeeds(_voxlo.Init(), "Init")
            && Succeeds(_voxlo.ApplyMessageKey(KeyTimeout), "ApplyMessageKey")
            && Succeeds(_voxlo.SetMode(NimbraVoiceMode.RSTS), "SetMessageMode - Set RSTS mode")
            && Succeeds(_voxlo.EnableCivilFile(true), "SetMessageMode - Enable civilize voice detect")
            && Succeeds(_voxlo.SetMode(NimbraVoiceMode.RealTime), "SetRealTimeMode - set mode")
            && Succeeds(_voxlo.EnableMultiRoom(true), "SetRealTimeMode - enable mutil room")
            && Succeeds(_voxlo.EnableCivilVoice(true), "SetRealTimeMode - enable civil voice");
    }

    public void SetServerInfo(string url) => Succeeds(INimbraVoice.NimbraVoice.GetEngine().SetServerInfo(url, ""), "SetServerInfo");

    void Listen(INimbraVoice engine)
    {
        engine.OnJoinRoomComplete += OnJoinRoomComplete;
        engine.OnQuitRoomComplete += OnQuitRoomComplete;
        engine.OnRoomMemberInfo += OnRoomMemberInfo;
        engine.OnRSTS += OnRSTS;
        engine.OnApplyMessageKeyComplete += code =>
        {
            if (code != VX_ON_MESSAGE_KEY_APPLIED_SUCC)
                ZDebug.LogError("[VoxloPlugin]OnApplyMessageKeyCompleteEvent - code:{0} ", code);
            OnInited?.Invoke(this, new(code == VX_ON_MESSAGE_KEY_APPLIED_SUCC));
        };
        engine.OnUploadReccordFileComplete += OnUploadReccordFileComplete;
        engine.OnDownloadRecordFileComplete += OnDownloadRecordFileComplete;
        engine.OnPlayRecordFilComplete += OnPlayRecordFilComplete;
        engine.OnReportPlayer += OnReportPlayerComplete;
        engine.OnSTTReport += (code, text, _, file) =>
        {
            if (code != VX_ON_REPORT_SUCC)
                ZDebug.LogError($"[VoxloPlugin]OnSTTReport - code:{code} transText:{text} fileID:{file}");
        };
        engine.OnEvent += OnEvent;
        engine.OnStatusUpdate += (code, room, member) =>
        {
            if (code == VX_ON_ROOM_OFFLINE)
                OnRoomOffline?.Invoke(this, new(false, room, member));
        };
    }

    /// <summary>0 is success; anything else is logged.</summary>
    static bool Succeeds(int code, string step)
    {
        if (code != 0)
            ZDebug.LogError($"[VoxloPlugin]{step} - code:{code:x}");
        return code == 0;
    }
}
