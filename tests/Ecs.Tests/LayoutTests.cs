/*
 * Checks how shows and models get their component objects and which of these are called.
 * InitZShowComps and InitZModelComps register component types, and each show or model then has
 * instances of its own. Which components of a model class take part in updates, LOD checks and
 * destruction is kept once per class, in its archetype, as lists of indexes. The show components
 * note their calls in the static list done, which the tests compare in order.
 */
using DAraz.Interface;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Pure;

namespace Ecs.Tests;

/// <summary>The component objects of shows and models.</summary>
public sealed class LayoutTests : IDisposable
{
    /// <summary>
    /// Static because registration names just a type, so a component cannot be passed a list. The
    /// constructor empties it, since xunit builds a new LayoutTests for each test.
    /// </summary>
    static readonly List<string> done = [];

    readonly World world = new();

    public LayoutTests() => done.Clear();

    public void Dispose() => world.Dispose();

    abstract class Part : ZShowComp
    {
        string Name => GetType().Name;

        public override void OnCreate() => done.Add("create " + Name);
        public override void Update(float deltaTime) => done.Add("update " + Name);
        public override void OnDestroy() => done.Add("destroy " + Name);
        public override void Interrupt(EShowInfoLifeCycleEndType end, long uuid, bool isPassive) => done.Add($"{Name} {end} {uuid} {isPassive}");
        public override void InterruptBy(EShowInfoLifeCycleEndType end, long id, int category, long uuid) => done.Add($"{Name} {end} {id} {category} {uuid}");
    }

    sealed class Sound : Part;

    [SupportBeAttacked]
    sealed class Light : Part;

    /// <summary>
    /// Registered but not valid: GetZShowComp gives null for it, and OnCreate and OnDestroy pass it
    /// by, yet interrupts still reach it.
    /// </summary>
    sealed class Absent : Part
    {
        public override bool IsValid => false;
    }

    [ZPureComponentStorageType(typeof(ZSkillShow__Storage))]
    sealed class Show(EShowLoadType loadType) : ZShow<Show>(EBattleDataType.ESkill, new TrapEnt(), loadType)
    {
        protected override void InitZShowComps()
        {
            RegZShowComp<Sound>();
            RegZShowComp<Light>();
            RegZShowComp<Absent>();
        }
    }

    [Fact]
    public void Every_show_has_all_components_and_uses_those_of_its_load_type()
    {
        // EBeAttack runs the components marked SupportBeAttacked, so Light is created and Sound is
        // not, although Sound can still be fetched from the show.
        var first = new Show(EShowLoadType.EBeAttack);
        var second = new Show(EShowLoadType.EAll);
        foreach (var show in (Show[])[first, second])
        {
            Assert.Same(show, show.GetZShowComp<Sound>()!.Show);
            Assert.NotNull(show.GetZShowComp<Light>());
            Assert.Null(show.GetZShowComp<Absent>());
        }
        Assert.NotSame(first.GetZShowComp<Sound>(), second.GetZShowComp<Sound>());

        Live(first);
        // Nothing plays, so none is updated.
        Assert.Equal(["create Light", "destroy Light"], done);
        done.Clear();
        Live(second);
        // Components are created in the order of registration and destroyed in reverse, so a later
        // one can rely on an earlier one for its whole life.
        Assert.Equal(["create Sound", "create Light", "destroy Light", "destroy Sound"], done);

        static void Live(Show show)
        {
            show.OnCreate();
            show.Update(0.1f);
            show.OnDestroy();
        }
    }

    [Fact]
    public void An_interrupt_goes_through_the_components_from_the_last()
    {
        var show = new Show(EShowLoadType.EAll);
        // OnCreate was not called before, and the three registered components are told all the
        // same.
        show.Interrupt(EShowInfoLifeCycleEndType.EParent, 7, true);
        show.InterruptBy(EShowInfoLifeCycleEndType.EForce, 1, -1, 2);
        Assert.Equal(["Absent EParent 7 True", "Light EParent 7 True", "Sound EParent 7 True", "Absent EForce 1 -1 2", "Light EForce 1 -1 2", "Sound EForce 1 -1 2"], done);
    }

    class Body : ZModelComp, IUpdate
    {
        public override EModelLod CullLod => EModelLod.ECulling;
        public override EModelLodCheckType LodType => EModelLodCheckType.EBody;
        public void Update(float deltaTime) { }
    }

    sealed class Face : Body, IPreDestroy
    {
        public override EModelLodCheckType LodType => EModelLodCheckType.EHead;
        public void PreDestroy() { }
    }

    sealed class Shadow : ZModelComp
    {
        public override EModelLod CullLod => EModelLod.ELod2;
        public override EModelLodCheckType LodType => EModelLodCheckType.ENone;
    }

    [ZPureComponentStorageType(typeof(ZModelSimple__Storage))]
    sealed class Model : ZModel<Model>
    {
        public override int WatchCount => 0;

        protected override void InitZModelComps()
        {
            // The order of registration sets the indexes used in the lists of the archetype:
            // Shadow is 0, Body 1 and Face 2. Reordering these lines changes the numbers the test
            // expects.
            RegZModelComp<Shadow>();
            RegZModelComp<Body>();
            RegZModelComp<Face>();
        }

        /// <summary>
        /// Makes registration callable from outside, so the test can try it after construction,
        /// when the archetype no longer accepts components.
        /// </summary>
        public void Add<T>() where T : ZModelComp, new() => RegZModelComp<T>();
    }

    [Fact]
    public void A_model_class_knows_which_components_take_part_in_what()
    {
        var (model, other) = (new Model(), new Model());
        Assert.NotSame(model.GetZModelComp<Body>(), other.GetZModelComp<Body>());
        Assert.Same(other, other.GetZModelComp<Face>()!.Model);

        var archetype = ZModelArchetypeRegistry<Model>.Archetype;
        // Face inherits IUpdate from Body, so 1 and 2 are listed, while Shadow at 0 lacks it.
        // IPreDestroy is on Face alone, hence the single 2 in the next list.
        Assert.Equal([1, 2], archetype.UpdatableComponentIndexList);
        Assert.Equal([2], archetype.PreDestroyComponentIndexList);
        Assert.Empty(archetype.SceneLifeCycleComponentIndexList);
        Assert.Equal([2], archetype.LodCompIndexList[(int)EModelLodCheckType.EHead]);
        Assert.Equal([1], archetype.LodCompIndexList[(int)EModelLodCheckType.EBody]);
        Assert.Equal("archetype is initialized", Assert.Throws<InvalidOperationException>(model.Add<Shadow>).Message);
    }
}
