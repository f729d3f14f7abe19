/*
 * Builds a world in which skills can be used: a PlayerYard with the player on the ground, and
 * above it the skill logic, camps, professions, equipment, energy and slots that fighting needs.
 * The constructor leaves the player ready, and tests add monsters with AddMonster or
 * AddSolidMonster. Press and Release send input as world events, and Go lets time pass frame by
 * frame. The managers are shared instances, so a yard must be disposed before the next one is
 * built.
 */
using System.Text.Json;
using DAraz.Pool;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using Tiderun;
using World.Tests.Bodies;
using World.Tests.Movement;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Fights;

/// <summary>The player with a sword and the game's skills, and whom it may strike.</summary>
sealed class FightYard : IDisposable
{
    /// <summary>
    /// These are the ids of skills, while the slots below are what Press and Release take.
    /// SecondBlow, ThirdBlow and RushBlow are learned but get no slot in the constructor.
    /// </summary>
    public const int Blows = 1101, SecondBlow = 1104, ThirdBlow = 1105, RushBlow = 1106, Charge = 1102, Bolt = 1103;
    public const int Man = 1;
    public const int BlowSlot = 1, ChargeSlot = 3, BoltSlot = 4;

    const int FoxId = 2, Sword = 1201, WeaponSlot = 200, Players = 1, Monsters = 2, Energy = 100;

    readonly PlayerYard yard;

    public FightYard(params ReadOnlySpan<Type> services) : this(PlayerYard.InvisibleModel, services) { }

    /// <param name="modelId">of a body with bones, for tests that look at what hangs on them</param>
    public FightYard(int modelId, params ReadOnlySpan<Type> services)
    {
        // The yard comes first, since the player whose attributes are set below belongs to it.
        yard = new(modelId, services);
        // The provider must be in place before anything asks for a publisher or subscriber, so
        // that conditions are heard through the channel that tests can reach.
        GlobalBroker.SetProvider(new Hearing(Conditions));
        ZBattleDataMgr.Instance.Take(Logic(File.ReadAllText(BodyStage.PathOfContent("assets/bin/datas/logic_skill_bullet.record.json"))));
        // Finish waits for these to load before the player gets a camp and a profession.
        yard.Finish(ZCampMgr.Instance.InitAsync());
        yard.Finish(ProfessionConfigMgr.Instance.InitAsync());
        ZHitMgr.Install(new((IPublisher<OnClientBeHitEvent>)new Unheard().GetService(typeof(IPublisher<OnClientBeHitEvent>))!));
        SkillControlDataMgr.Instance.Init();
        Player.SetCampId(Players, WriteNotify.No);
        Player.SetAttrScale(1, WriteNotify.No);
        Player.SetAttr(EAttrType.AttrProfessionId, 1);
        Player.SetAttr(EAttrType.AttrProfessionSkinId, 1);
        var (equipment, sword) = (EquipData.Rent(), EquipNine.Rent());
        (sword.Slot, sword.EquipID) = (WeaponSlot, Sword);
        equipment.EquipInfos.Add(sword);
        // The sword is put on before the skills are learned and the profession change is told.
        Player.SetAttr(EAttrType.AttrEquipData, equipment);
        var (energyIds, energy) = (RepeatedField<uint>.Rent(), RepeatedField<int>.Rent());
        energyIds.Add(1);
        energy.AddRange([Energy, Energy]);
        Player.SetAttr(EAttrType.AttrFightResourceIds, energyIds);
        Player.SetAttr(EAttrType.AttrFightResources, energy);
        Player.TargetComp!.OnPrfessionChange(1, Player.GetTalentID());
        yard.Place(new(0, Yard.Ground, 0));
        Learn(Blows, SecondBlow, ThirdBlow, RushBlow, Charge, Bolt);
        // A skill must be learned and also sit in a slot before a press can use it, so the slots
        // are filled after Learn.
        foreach (var (slot, skill) in ((int, int)[])[(BlowSlot, Blows), (ChargeSlot, Charge), (BoltSlot, Bolt)])
            SkillControlDataMgr.Instance.OnSkillSlotChange(slot, skill);
        // A few frames pass without input, so that the changes above have taken effect when the
        // test begins.
        Go(default, 0.2f, 60);
    }

    public PlayerEnt Player => yard.Player;

    public PlayerYard Ground => yard;

    /// <summary>Something has changed that conditions ask for.</summary>
    public MessageChannel<ConditionEvent> Conditions { get; } = new(new());

    public EActorState State => yard.State;

    public static ZLogicDataSourceTotal Logic(string text)
    {
        // JsonDocument refuses comments by default, and the recorded file may have them. The
        // content has to sit under "value"; without that property this throws.
        using var json = JsonDocument.Parse(text, new() { CommentHandling = JsonCommentHandling.Skip });
        var options = new JsonSerializerOptions { ReadCommentHandling = JsonCommentHandling.Skip, Converters = { new BattleLogicConverter() } };
        return json.RootElement.GetProperty("value").Deserialize<ZLogicDataSourceTotal>(options)!;
    }

    /// <summary>
    /// The list is set anew and not added to: Learn(Blows, 99999) leaves the player with those two
    /// alone, all at level 1.
    /// </summary>
    public void Learn(params ReadOnlySpan<int> skills)
    {
        var levels = RepeatedField<SkillLevelInfo>.Rent();
        foreach (var skill in skills)
        {
            var level = new SkillLevelInfo();
            (level.SkillId, level.CurrentLevel) = (skill, 1);
            levels.Add(level);
        }
        Player.SetAttr(EAttrType.AttrSkillLevelIdList, levels);
    }

    public MonsterEnt AddMonster(Vector3 place, int uuid = 100)
    {
        // The camp and the places are set between Init and AddEntity, so the monster is complete
        // when the world first sees it. Without a uuid it gets 100, which tests use as the target
        // id; several monsters need different ones.
        var monster = ZObjectPool<MonsterEnt>.Shared.Rent();
        Assert.True(monster.PreInit(uuid, null, FoxId));
        Assert.True(monster.Init());
        monster.SetCampId(Monsters, WriteNotify.No);
        monster.PureComponents.Get<CampWithPlayerComponent>().Value = ECampRelation.Hostile;
        monster.SetAttrPos(place);
        monster.SetAttrTargetPos(place);
        monster.SetLocalAttrVirtualPos(place);
        Assert.True(ZEntityMgr.Instance.AddEntity(monster));
        return monster;
    }

    /// <summary>One that can be struck.</summary>
    public MonsterEnt AddSolidMonster(Vector3 place)
    {
        var monster = AddMonster(place);
        // The collider is made from the model's body, so the model must have loaded. Layer and
        // position are set before InitCollider, so that the body is in its place by then.
        yard.Until(() => monster.Model!.Loaded);
        var body = monster.Model!.ModelGoComp!;
        (body.Layer, body.Position) = (ZLayerUtils.LAYER_MONSTER, place);
        ZColliderMgr.Instance.InitCollider(monster, body);
        return monster;
    }

    /// <summary>
    /// The input goes through the world's events, as a button's would, so whoever listens there
    /// decides whether a skill starts.
    /// </summary>
    public static void Press(int slot) => ZWorld.Instance.FireWorldEvent(EEventLocalType.InputAttack, slot, true);

    public static void Release(int slot) => ZWorld.Instance.FireWorldEvent(EEventLocalType.InputAttack, slot, false);

    public void Go(Vector2 stick, float seconds, int framesPerSecond, Action? afterFrame = null) => yard.Go(stick, seconds, framesPerSecond, () =>
    {
        // The yard's frames do not cover this manager, so it is updated here with the same step,
        // 1/60 of a second at 60 frames. afterFrame follows, and sees the result of the whole
        // frame.
        SkillControlDataMgr.Instance.Update(1f / framesPerSecond);
        afterFrame?.Invoke();
    });

    public void Dispose()
    {
        // What was set up on top of the yard is taken down first, and the yard itself last.
        SkillControlDataMgr.Instance.UnInit();
        ZLogicCache.Instance.UnInit();
        ZBattleDataMgr.Instance.UnInit();
        ZCampMgr.Instance.UnInit();
        yard.Dispose();
    }

    sealed class Hearing(MessageChannel<ConditionEvent> conditions) : IServiceProvider
    {
        /// <summary>
        /// The type asked for must be generic with the event as its first argument. ConditionEvent
        /// gets the real channel; other events get what Unheard gives.
        /// </summary>
        public object? GetService(Type type) => type.GenericTypeArguments[0] == typeof(ConditionEvent) ? conditions : new Unheard().GetService(type);
    }
}
