using Google.Protobuf;
using VexorServer.Calls;
using VexorServer.Sync;
using Zproto;

namespace VexorServer.World;

/// <summary>One character, with its account and what its client knows of it.</summary>
public sealed class Player
{
    /// <summary>What leads from each level to the next. The last one has no end.</summary>
    static readonly int[] experienceOfLevels = [100, 250, 500];

    CharSerialize? shown;

    public Player(string accountId, string name, long charId)
    {
        AccountId = accountId;
        Data = new()
        {
            CharId = charId,
            CharBase = new() { CharId = charId, AccountId = accountId, ShowId = charId, ServerId = 1, Name = name, Gender = EGender.GenderMale },
            ItemPackage = new(),
            RoleLevel = new() { Level = 1 },
        };
        Data.ItemPackage.Packages.Add(1, new() { Type = 1, MaxCapacity = 100 });
    }

    public string AccountId { get; }

    /// <summary>Free to change at any time: every step sends the differences.</summary>
    public CharSerialize Data { get; }

    /// <summary>Lets the client into the world; new with each invitation.</summary>
    public string EnterToken { get; set; } = "";

    public Session? Session { get; set; }

    /// <summary>The name of the present session for scene changes.</summary>
    public string ConnectGuid { get; set; } = "";

    /// <summary>Whether the client has loaded the scene and sees what moves there.</summary>
    public bool IsInScene { get; set; }

    public long EntityUuid => EntityIds.Make(EEntityType.EntChar, Data.CharId);

    public void Gain(int experience)
    {
        var level = Data.RoleLevel;
        level.CurLevelExp += experience;
        if (level.Level >= experienceOfLevels.Length || level.CurLevelExp < experienceOfLevels[level.Level - 1])
            return;
        level.CurLevelExp -= experienceOfLevels[level.Level - 1];
        level.Level++;
    }

    /// <summary>What happens before the client is in the world never reaches it.</summary>
    public void Notify(IMessage notification) => Session?.Add(Methods.Write(notification));

    /// <summary>A notification without a message.</summary>
    public void Notify(string service, string method) => Session?.Add(Methods.Write(service, method));

    public void ShowData()
    {
        shown = Data.Clone();
        Notify(new WorldNtf.Types.SyncContainerData { VData = shown });
    }

    public void ShowChanges()
    {
        if (shown == null || shown.Equals(Data))
            return;
        var delta = ContainerDelta.Between(shown, Data);
        shown = Data.Clone();
        Notify(new WorldNtf.Types.SyncContainerDirtyData { VData = new() { Buffer = ByteString.CopyFrom(delta) } });
    }

    public void Forget() => (Session, shown, IsInScene) = (null, null, false);
}
