using Google.Protobuf;
using VexorServer.Calls;
using VexorServer.Fights;
using VexorServer.Keeping;
using VexorServer.Net;
using VexorServer.Sync;
using Zproto;

namespace VexorServer.World;

/// <summary>One character, with its account and what its client knows of it.</summary>
public sealed partial class Player : Fighter
{
    /// <summary>What each level asks for. The last one leads nowhere, and is full then.</summary>
    static readonly (int Experience, (EAttrType Attr, int Value)[] Gains)[] levels = SceneTables.Levels();

    const int Energy = 1000, EnergyRecovery = 100, MoreJumps = 3;

    /// <summary>In a row; seconds until a row that was not finished counts no more, and to wait after one that was.</summary>
    const int Dashes = 2;
    const float DashRow = 1, DashPause = 1.5f;

    /// <summary>Among the states of a character: its own client shows its name.</summary>
    const ulong OwnNameShown = 2;

    /// <summary>Milliseconds for which others see a traveller go before he stands elsewhere.</summary>
    const long GoingMs = 1000;

    CharSerialize? shown;
    Gate gate;
    long setOutAt;

    /// <param name="kept">how it was left; null for a new one</param>
    public Player(string accountId, string name, long charId, Scene scene, KeptCharacter? kept = null) : base(scene)
    {
        AccountId = accountId;
        scene.Add(this);
        Place = Target = scene.Born;
        Data = new()
        {
            CharId = charId,
            CharBase = new() { CharId = charId, AccountId = accountId, ShowId = charId, ServerId = 1, Name = name, CharState = OwnNameShown, Gender = EGender.GenderFemale, BodySize = EBodySize.BodySizeM },
            ItemPackage = Pack(),
            RoleLevel = new() { Level = 1 },
            QuestList = new(),
            CutsState = new(),
            Pivot = new(),
            FishSetting = new() { RodUuid = FirstRod },
        };
        if (kept != null)
            Data = Restore(kept, Data);
        PrepareForFights();
        if (kept != null)
            Resume(kept);
    }

    public string AccountId { get; }

    /// <summary>Free to change at any time: every step sends the differences.</summary>
    public CharSerialize Data { get; }

    /// <summary>Lets the client into the world; new with each invitation.</summary>
    public string EnterToken { get; set; } = "";

    public Session? Session { get; set; }

    /// <summary>The name of the present session for scene changes.</summary>
    public string ConnectGuid { get; set; } = "";

    /// <summary>The named place or room that the client says the character is in. Who signs in there finds no door that would tell it.</summary>
    public int Area { get; set; }

    /// <summary>Whether the client has loaded the scene and sees what moves there.</summary>
    public bool IsInScene { get; set; }

    protected override bool IsHeard => IsInScene;

    /// <summary>The connection over which he has signed in. News of homes come over it.</summary>
    public Link? Gateway { get; set; }

    /// <summary>How many other characters the client wants to know of.</summary>
    public int SightLimit { get; set; } = int.MaxValue;

    /// <summary>All whom the client knows of.</summary>
    public HashSet<long> Seen { get; } = [];

    internal bool IsOnTheWay => Scene.Now < setOutAt + GoingMs;

    public override EDisappearType Farewell => IsOnTheWay ? EDisappearType.EdisappearTransferLeave : base.Farewell;

    public override EEntityType Type => EEntityType.EntChar;

    public override long Id => Data.CharId;

    public override string Name => Data.CharBase.Name;

    public void Gain(int experience)
    {
        var level = Data.RoleLevel;
        var before = level.Level;
        level.CurLevelExp += experience;
        for (; level.Level < levels.Length && level.CurLevelExp >= levels[level.Level - 1].Experience; level.Level++)
            level.CurLevelExp -= levels[level.Level - 1].Experience;
        if (level.Level == levels.Length)
            level.CurLevelExp = Math.Min(level.CurLevelExp, levels[^1].Experience);
        if (level.Level != before)
            GrowUp();
    }

    /// <summary>Others see the level, and what it brings.</summary>
    void GrowUp()
    {
        Set(EAttrType.AttrLevel, Data.RoleLevel.Level);
        var gains = levels[..Data.RoleLevel.Level].SelectMany(level => level.Gains).ToLookup(gain => gain.Attr, gain => gain.Value);
        foreach (var gain in gains.Where(gain => gain.Key != EAttrType.AttrMaxHp))
            Set(gain.Key, gain.Sum());
        var (health, most) = (Health, MaxHealth);
        SetMaxHealth(StartHealth + gains[EAttrType.AttrMaxHp].Sum());
        SetHealth(IsDead ? 0 : health + MaxHealth - most);
    }

    /// <summary>What happens before the client is in the world never reaches it.</summary>
    public void Notify(IMessage notification) => Session?.Add(Methods.Write(notification));

    /// <summary>A notification without a message.</summary>
    public void Notify(string service, string method) => Session?.Add(Methods.Write(service, method));

    /// <summary>What happens to the character itself. The client takes the list of its enemies anew each time.</summary>
    public void Tell(AoiSyncDelta? change = null, SkillCD? cooldown = null)
    {
        var delta = new AoiSyncToMeDelta { Uuid = Uuid, BaseDelta = change ?? new() { Uuid = Uuid }, SyncHateIds = { Enemies } };
        if (cooldown != null)
            delta.SyncSkillCDs.Add(cooldown);
        Notify(new WorldNtf.Types.SyncToMeDeltaInfo { DeltaInfo = delta });
    }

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

    /// <summary>To another place of the scene.</summary>
    public void Teleport(Place place, long changeFlag = 0)
    {
        setOutAt = Scene.Now;
        EndRides();
        StopFishing();
        (Place, Target, State, MoveType, Speed, Report, Area, action) = (place, place, EActorState.ActorStateDefault, EMoveType.MoveIdle, 0, null, 0, null);
        // The client may know an older state, and takes it up again where it arrives.
        if (IsInScene)
            Tell(new() { Uuid = Uuid, Attrs = new AttrCollection().With(EAttrType.AttrMoveVersion, ++MoveVersion).With(EAttrType.AttrState, (int)State).With(EAttrType.AttrRideId, ride) });
        Notify(new WorldNtf.Types.Teleport
        {
            TeleportParams = new()
            {
                TransferParams = new()
                {
                    SceneId = Scene.Id,
                    SceneGuid = Scene.Guid,
                    ChangeFlag = changeFlag,
                    PositionParam = new() { ScenePointInfo = new() { Position = place.ToPosition() } },
                },
            },
        });
    }

    /// <summary>Has the client ask for another scene.</summary>
    /// <param name="transfer">Where to come out; 0 for where everybody begins.</param>
    public void Order(int sceneId, int transfer = 0) => Notify(new WorldNtf.Types.NotifySwitchScene
    {
        Request = new()
        {
            TransferParam = new()
            {
                SceneId = sceneId,
                TransferType = transfer == 0 ? EUserTransferType.Default : EUserTransferType.Pivot,
                PositionParam = new() { ScenePosInfo = new() { ScenePosId = transfer } },
            },
        },
    });

    /// <param name="now">The gate that the player stands in, if any. It counts when he walks in.</param>
    public void Pass(Gate now)
    {
        if (now.Transfer != 0 && now != gate)
            Order(now.Scene, now.Transfer);
        gate = now;
    }

    /// <summary>The client loads the scene next.</summary>
    public void Enter(Scene scene, Place place)
    {
        EndUse();
        EndRides();
        setOutAt = Scene.Now;
        Scene.Remove(this);
        scene.Add(this);
        (Scene, Place, Target, State, MoveType, Speed, Report, Area, action) = (scene, place, place, EActorState.ActorStateDefault, EMoveType.MoveIdle, 0, null, 0, null);
        ShowScene();
    }

    /// <summary>Who begins where somebody else does stands beside him, and who begins in rooms at their door.</summary>
    internal void MakeRoom()
    {
        // Partitions may have shut him in.
        if (Scene.House is { IsOuter: false })
            Place = Target = Scene.Born;
        if (Place == Scene.Born)
            Place = Target = Scene.Beside(this, Place);
    }

    /// <summary>The client has loaded the scene, and knows nobody there.</summary>
    public void Arrive()
    {
        Seen.Clear();
        IsInScene = true;
        Scene.Show(this);
        OnEnemiesChanged();
    }

    public void ShowScene()
    {
        IsInScene = false;
        Seen.Clear();
        zones.Clear();
        Scene.House?.Home.Welcome(this);
        Notify(new WorldNtf.Types.EnterScene
        {
            EnterSceneInfo = new() { SceneGuid = Scene.Guid, ConnectGuid = ConnectGuid, SceneAttrs = Scene.Attrs, SubsceneAttrs = new(), PlayerEnt = Snapshot() },
        });
        DropNews();
        ShowOwnStates();
    }

    public void Forget()
    {
        EndUse();
        EndRides();
        // Its next client begins anew.
        if (functionStates.ContainsKey(State) || State == EActorState.ActorStateResurrection)
            State = EActorState.ActorStateDefault;
        (Session, shown, IsInScene) = (null, null, false);
    }

    protected override void Describe(AttrCollection attrs) => abilities.Aggregate(Acting(attrs), (all, ability) => all.With(ability, 1))
        .With(EAttrType.AttrName, Name).With(EAttrType.AttrSceneAreaId, Area).With(EAttrType.AttrGender, (int)Data.CharBase.Gender)
        .With(EAttrType.AttrBodySize, (int)Data.CharBase.BodySize).With(EAttrType.AttrFashionData, Clothes())
        .With(EAttrType.AttrMoveVersion, MoveVersion).With(EAttrType.AttrJumpExCount, MoreJumps).With(EAttrType.AttrOriginEnergy, (float)Energy).With(EAttrType.AttrMaxOriginEnergy, (float)Energy)
        .With(EAttrType.AttrRushMaxCount, Dashes).With(EAttrType.AttrRushCountClearInterval, DashRow).With(EAttrType.AttrRushCd, DashPause)
        .With(EAttrType.AttrParkourStandbyOriginEnergyRecovery, EnergyRecovery).With(EAttrType.AttrInBattleParkourStandbyOriginEnergyRecovery, EnergyRecovery);
}
