using DAraz.ZWatcher;
using Orvex.Utility;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;
using Zservice.WorldNtfEvents;

namespace Orvex.ZGame;

/// <summary>
/// Keeps the character's data as the server has them, and tells who watches them. A whole new set waits for the next change of
/// scene; until then changes go into it, and what is in use stays as it is.
/// </summary>
[RegisterService]
public sealed class CharDataWatcherService : ZSystemBase, ICharDataWatcherService, ICharDataObtain
{
    readonly IPlayerEntityService playerEntityService_;
    readonly WatcherCommandBuffer commandBuffer_ = new();
    readonly CharSerializeContainerArchive archive_ = new();
    CharSerialize? cachedCharSerialize_;

    public CharDataWatcherService(
        IPlayerEntityService playerEntityService, ISubscriber<SyncContainerDataMessageEvent> syncSubscriber,
        ISubscriber<PrepareSceneSwitchEvent> prepareSubscriber, ISubscriber<SyncContainerDirtyDataMessageEvent> dirtySubscriber)
    {
        playerEntityService_ = playerEntityService;
        syncSubscriber.Subscribe(message => SyncData(message.VData!)).DisposeWith(this);
        prepareSubscriber.Subscribe(_ => InitData()).DisposeWith(this);
        dirtySubscriber.Subscribe(message => MergeDirtyData(message.VData!.Buffer.Span)).DisposeWith(this);
        ZSettingUtility.ServerSettings = SettingOf;
    }

    public WatcherTree WatcherTree { get; } = new();

    public CharSerializeContainerArchive GetArchive => archive_;

    public PlayerEnt? PlayerEntity => playerEntityService_.PlayerEntity;

    /// <summary>Settings that the server keeps for the character.</summary>
    string? SettingOf(int id) => Data?.SettingData?.SettingMap is { } settings && settings.TryGetValue(id, out var value) ? value : null;

    public CharSerialize? Data => PlayerEntity?.PureComponents.Get<CharDataComponent>().Data;

    public void SyncData(CharSerialize charSerialize)
    {
        CharSerialize.Return(ref cachedCharSerialize_);
        cachedCharSerialize_ = charSerialize.Clone();
    }

    /// <summary>Takes the new set, if one came since the last change of scene.</summary>
    public void InitData()
    {
        if (cachedCharSerialize_ == null)
            return;
        var player = PlayerEntity ?? throw new InvalidOperationException("Player entity is null when init CharSerialize");
        using var writer = player.PureComponents.Write<CharDataComponent>();
        writer.Value.Data = archive_.GetDataRef() = cachedCharSerialize_;
        cachedCharSerialize_ = null;
        commandBuffer_.Clear();
        archive_.Init(WatcherTree.Root, commandBuffer_);
        commandBuffer_.Execute();
    }

    public void MergeDirtyData(ReadOnlySpan<byte> patch)
    {
        if (cachedCharSerialize_ != null)
            ZContainerReader.ApplyDelta(archive_, cachedCharSerialize_, patch, null, commandBuffer_);
        else if (Data is { } data)
        {
            using var writer = PlayerEntity!.PureComponents.Write<CharDataComponent>();
            ZContainerReader.ApplyDelta(archive_, data, patch, WatcherTree.Root, commandBuffer_);
        }
    }

    protected override void OnDispose()
    {
        ZSettingUtility.ServerSettings = null;
        CharSerialize.Return(ref cachedCharSerialize_);
    }
}
