/*
 * Tests how C# types appear to Lua scripts. The nested types are the samples: the constructor
 * registers some of them in a module called Zoo, and the two large theories run short scripts and
 * compare the result or the error. Other tests follow lifetime, with objects and functions held on
 * one side, let go, and collected on both. Those that need engine objects start and stop the
 * engine themselves.
 */
using VeltEngine;
using VeltEngine.Lua;

namespace Script.Tests;

public sealed class BindingTests : ScriptHost
{
    public enum Mood : byte { Calm, Angry = 200 }

    public interface INamed
    {
        string Name { get; }
    }

    public interface IPet : INamed
    {
        int Age { get; }
    }

    public class Animal : INamed
    {
        public const int Legs = 4;
        /// <summary>
        /// Shared by all animals and not reset between tests, so the script that checks it sets 7
        /// first; one New then makes it 8.
        /// </summary>
        public static int Born { get; set; }
        public int Health = 10;
        public string Name { get; set; } = "";
        public Mood Mood { get; set; }
        public Vector3 Place { get; set; }
        public Animal? Friend { get; set; }
        public Action<int>? Fed;
        public event Action<string, int>? Called;

        public Animal() => Born++;
        /// <summary>
        /// The chained constructor runs first, so Born rises even when an empty name is then
        /// refused.
        /// </summary>
        public Animal(string name) : this() => Name = name.Length > 0 ? name : throw new ArgumentException("no name");

        public void Call(string by) => Called?.Invoke(by, by.Length);
        public int Add(int a, int b = 5) => a + b;
        /// <summary>
        /// The forms of Kind are told apart by the number and type of the script's arguments: 1
        /// takes the int form, 1.5 the double one. A boolean fits none and raises an error.
        /// </summary>
        public string Kind(int a) => "int";
        public string Kind(double a) => "double";
        public string Kind(string a) => "string";
        public string Kind(Animal a) => "animal";
        public string Kind(int a, int b) => "two";
        /// <summary>
        /// The out value reaches the script as a second result: true and 4 for 'four'.
        /// </summary>
        public bool TryFind(string key, out int length) => (length = key.Length) > 2;
        public static int Sum(int[] numbers) => numbers.Sum();
        public int Many(int a, int b, int c, int d, int e, int f, int g, int h) => a + b + c + d + e + f + g + h;
        public static Animal operator +(Animal a, Animal b) => new(a.Name + b.Name);
    }

    /// <summary>
    /// The constructor does not register this type, so scripts see it as an Animal: Age is unknown
    /// to them, and Name is that of Animal, without the prefix.
    /// </summary>
    public class Dog : Animal, IPet
    {
        public int Age => 3;
        public new string Name => "dog " + base.Name;
    }

    /// <summary>
    /// A struct that scripts change in place: 3 grows to 4, is set to 5, and Area gives 25. Changes
    /// made to a mere copy would be lost.
    /// </summary>
    public struct Box(int size)
    {
        public int Size = size;
        public readonly int Area => Size * Size;
        public void Grow() => Size++;
    }

    public readonly record struct Address(string Text)
    {
        /// <summary>
        /// Lets a script pass a plain string where an Address is wanted: '/ui/login/' arrives as
        /// 'ui/login'.
        /// </summary>
        public static implicit operator Address(string text) => new(text.Trim('/'));
    }

    public class Lamp : VeltBehaviour
    {
        public int Frames;
        /// <summary>
        /// Overrides the engine's Update, so it counts engine frames, and script calls too although
        /// it is protected.
        /// </summary>
        protected override void Update() => Frames++;
    }

    public class Clock : VeltBehaviour
    {
        public int Frames;
        /// <summary>
        /// Hides the engine's Update and does not override it, so the engine passes it by while a
        /// script call reaches it.
        /// </summary>
        public new void Update() => Frames++;
    }

    public static class Tools
    {
        public static string Find(Address address) => address.Text;
        /// <summary>
        /// A strong reference that outlives the call; the callback test clears it to let the
        /// delegate go.
        /// </summary>
        public static object? Kept;
        public static Dog MakeDog() => new();
        public static IPet MakePet() => new Dog();
        public static Box MakeBox(int size) => new(size);
        public static int[] Numbers() => [1, 2, 3];
        public static object? Same(object? value) => value;
        public static string TypeOf(object? value) => value?.GetType().Name ?? "null";
        public static byte[] Bytes(byte[] bytes) => [.. bytes, 0, 255];
        /// <summary>
        /// An empty span is returned as it is, because slicing it from 1 would throw; a script's
        /// nil arrives as empty.
        /// </summary>
        public static ReadOnlySpan<byte> Tail(ReadOnlySpan<byte> bytes) => bytes.IsEmpty ? bytes : bytes[1..];
        public static long? Twice(long? value) => value * 2;
        /// <summary>
        /// Lua integers are signed 64-bit numbers, so the largest ulong, with the same bits as -1,
        /// is read as that.
        /// </summary>
        public static ulong Huge() => ulong.MaxValue;
        public static Quaternion Turn() => new(0, 0, 0, 1);
        public static float Length(Vector2 v) => MathF.Sqrt(v.X * v.X + v.Y * v.Y);
        public static nint Pointer(nint p) => p;
        public static int Apply(Func<int, int> f) => f(20) + 1;
        public static void Keep(Action action) => Kept = action;
        /// <summary>
        /// Keep and this method each receive the function from the script, so the result is true
        /// only if both calls yield one delegate object.
        /// </summary>
        public static bool IsKept(Action action) => ReferenceEquals(Kept, action);
        public static void Fail() => throw new InvalidOperationException("no tools");
    }

    /// <summary>
    /// What is registered between BeginModule and EndModule is found under Zoo. Dog, Lamp and Clock
    /// are left out here, and some tests depend on that.
    /// </summary>
    public BindingTests()
    {
        State.BeginModule("Zoo");
        State.RegisterType(typeof(Animal));
        State.RegisterType(typeof(Tools));
        State.RegisterType(typeof(Mood));
        State.RegisterType(typeof(Box));
        State.RegisterType(typeof(INamed));
        State.RegisterDelegate(typeof(Action<int>));
        State.RegisterDelegate(typeof(Action<string, int>));
        State.EndModule();
    }

    [Theory]
    // Members
    [InlineData("local a = Zoo.Animal.New('Rex') a.Name = a.Name .. '!' return a.Name", "Rex!")]
    [InlineData("local a = Zoo.Animal.New() a.Health = a.Health + 1 return a.Health", "11")]
    [InlineData("local a = Zoo.Animal.New() for i = 1, 200 do a.Health = a.Health + 1 end return a.Health", "210")]
    [InlineData("local a = Zoo.Animal.New() return a:Add(1) .. ' ' .. a:Add(1, 2)", "6 3")]
    [InlineData("local a = Zoo.Animal.New() return Zoo.Animal.Add(a, 1, 1)", "2")]
    [InlineData("local a = Zoo.Animal.New() return a:Kind(1) .. a:Kind(1.5) .. a:Kind('x') .. a:Kind(a) .. a:Kind(1, 2)", "intdoublestringanimaltwo")]
    [InlineData("local a = Zoo.Animal.New() local found, n = a:TryFind('four') return tostring(found) .. n", "true4")]
    [InlineData("return Zoo.Animal.New():Many(1, 2, 3, 4, 5, 6, 7, 8)", "36")]
    [InlineData("return (Zoo.Animal.New('a') + Zoo.Animal.New('b')).Name", "ab")]
    [InlineData("Zoo.Animal.Born = 7 Zoo.Animal.New() return Zoo.Animal.Born .. Zoo.Animal.Legs", "84")]
    [InlineData("local a, b = Zoo.Animal.New('a'), Zoo.Animal.New('b') a.Friend = b return tostring(a.Friend == b and b.Friend == nil)", "true")]
    // Types that were not registered appear as their closest registered relative
    [InlineData("local d = Zoo.Tools.MakeDog() d.Name = 'Rex' return d.Name", "Rex")]
    [InlineData("return tostring(pcall(function() return Zoo.Tools.MakeDog().Age end))", "false")]
    [InlineData("local b = Zoo.Tools.MakeBox(3) b:Grow() b.Size = b.Size + 1 return b.Area", "25")]
    [InlineData("local n = Zoo.Tools.Numbers() n[1] = 7 return n[0] + n[1] + n.Length", "11")]
    // Values
    [InlineData("return Zoo.Mood.Angry .. Zoo.Mood.IntToEnum(0)", "2000")]
    [InlineData("local a = Zoo.Animal.New() a.Mood = Zoo.Mood.Angry return a.Mood", "200")]
    [InlineData("local a = Zoo.Animal.New() a.Place = Vector3.New(1, 2, 3) return tostring(a.Place * 2 + a.Place)", "(3.0, 6.0, 9.0)")]
    [InlineData("return Zoo.Tools.Length(Vector2.New(3, 4))", "5.0")]
    [InlineData("return tostring(Zoo.Tools.Turn() * Vector3.New(1, 2, 3))", "(1.0, 2.0, 3.0)")]
    [InlineData("local to = Quaternion.Euler(Vector3.New(90, 90, 0)) * Vector3.New(0, 1, 0) return ('%.0f %.0f %.0f'):format(to.x, to.y, to.z)", "1 0 0")]
    [InlineData("return Zoo.Tools.Huge()", "-1")]
    [InlineData("return Zoo.Animal.Sum({ 1, 2, 3 })", "6")]
    [InlineData("return #Zoo.Tools.Bytes('\\0\\200')", "4")]
    [InlineData("return Zoo.Tools.Tail('abc') .. #Zoo.Tools.Tail(nil)", "bc0")]
    [InlineData("return tostring(Zoo.Tools.Twice(nil)) .. Zoo.Tools.Twice(2)", "nil4")]
    [InlineData("return Zoo.Tools.Same('Grüße €')", "Grüße €")]
    [InlineData("return Zoo.Tools.Find('/ui/login/')", "ui/login")]
    [InlineData("local t = {} return tostring(Zoo.Tools.Same(t) == t)", "true")]
    [InlineData("return Zoo.Tools.TypeOf(1) .. Zoo.Tools.TypeOf(1.5) .. Zoo.Tools.TypeOf(Vector3.New()) .. Zoo.Tools.TypeOf(nil)", "Int64DoubleVector3null")]
    [InlineData("return tostring(Zoo.Tools.Pointer(nil))", "nil")]
    // Delegates
    [InlineData("return Zoo.Tools.Apply(function(x) return x * 2 end)", "41")]
    [InlineData("local sum = 0 Zoo.Action_int(function(x) sum = sum + x end)(3) return sum", "3")]
    [InlineData("local t = { sum = 1 } Zoo.Action_int(function(self, x) self.sum = self.sum + x end, t)(3) return t.sum", "4")]
    [InlineData("local f = function() end Zoo.Tools.Keep(f) return tostring(Zoo.Tools.IsKept(f))", "true")]
    [InlineData("local n, a = 0, Zoo.Animal.New() local f = function(by, x) n = n + x end a.Called = a.Called + f a:Call('me') a.Called = a.Called - f a:Call('me') return n", "2")]
    public void Scripts_use_types_as_they_are(string code, string expected) => Assert.Equal(expected, Eval<string>(code));

    /// <summary>
    /// The expected text need only be part of the message. The count of arguments includes the
    /// object, so Kind(true) called with a colon has 2.
    /// </summary>
    [Theory]
    [InlineData("Zoo.Tools.Fail()", "test:1: no tools")]
    [InlineData("Zoo.Animal.New('')", "test:1: no name")]
    [InlineData("return Zoo.Animal.New().Wings", "Animal has no member 'Wings'")]
    [InlineData("Zoo.Animal.New().Wings = 2", "Animal has no member 'Wings'")]
    [InlineData("return Zoo.Animal.Wings", "Animal has no member 'Wings'")]
    [InlineData("Zoo.Animal.New():Call({})", "bad argument #1 to 'Call' (String expected, got table)")]
    [InlineData("Zoo.Animal.New().Call('x')", "bad object for 'Call' (Animal expected, got string); a method is called with a colon")]
    [InlineData("Zoo.Animal.New():Kind(true)", "no form of 'Kind' takes these 2 arguments")]
    [InlineData("Zoo.Action_int(5)", "bad argument #1 to 'Action_int' (function expected, got number)")]
    [InlineData("Zoo.Action_int(print, 5)", "bad argument #2 to 'Action_int' (table expected, got number)")]
    [InlineData("Zoo.Animal.New().Mood = 'x'", "number expected, got string")]
    [InlineData("Zoo.Animal.New().Name = io.stdout", "String expected")]
    public void Wrong_use_is_an_error_that_names_it(string code, string message) =>
        Assert.Contains(message, Assert.Throws<LuaScriptException>(() => Run(code)).Message);

    [Fact]
    public void An_object_lives_as_long_as_scripts_hold_it_and_stays_one_object()
    {
        // Made in a function of its own, so that no local variable here keeps the animal alive.
        var weak = Hold();
        Collect();
        Assert.True(weak.IsAlive);
        Assert.True(Eval<bool>("return held == again and held.Friend == held"));
        Run("held, again = nil, nil");
        // With both globals gone the script holds the animal no longer, and its reference to
        // itself does not keep it alive.
        Collect();
        Assert.False(weak.IsAlive);

        WeakReference Hold()
        {
            var animal = new Animal();
            animal.Friend = animal;
            foreach (var name in (string[])["held", "again"])
            {
                using var set = State.GetFunction("rawset")!;
                using var globals = State.GetTable("_G")!;
                set.Call(globals, name, animal);
            }
            return new(animal);
        }
    }

    [Fact]
    public void An_object_that_comes_back_during_a_collection_is_not_freed_by_its_old_finalizer()
    {
        var animal = new Animal("Rex");
        using var set = State.GetFunction("rawset")!;
        using var globals = State.GetTable("_G")!;
        // Repeated so that the drop and the return can meet the collector at different points of
        // its work. The object is handed over again after Gc but before CollectReferences, which
        // must not free it on account of the earlier drop.
        for (var i = 0; i < 200; i++)
        {
            set.Call(globals, "held", animal);
            Run("held = nil");
            State.Gc(5, 1);
            set.Call(globals, "held", animal);
            State.CollectReferences();
            Assert.Equal("Rex", Eval<string>("return held.Name"));
        }
    }

    [Fact]
    public void Short_lived_objects_do_not_pile_up()
    {
        var most = 0;
        // Gives Lua's collector much live data to walk through while the small objects come and
        // go.
        Run("ballast = {} for i = 1, 200000 do ballast[i] = { i } end");
        Run("function frame() for i = 1, 20 do Zoo.Tools.MakeDog() end end");
        using var use = State.GetFunction("frame")!;
        for (var frame = 0; frame < 2000; frame++)
        {
            use.Call();
            State.CollectReferences();
            most = Math.Max(most, State.Objects.Count);
        }
        // 2000 frames make 40000 dogs; a peak of at most 5000 shows that they are freed on the
        // way, and one of at least 20 that they were counted.
        Assert.InRange(most, 20, 5000);
    }

    [Fact]
    public void An_ended_state_keeps_no_objects()
    {
        using var function = State.GetFunction("rawset")!;
        using var held = State.GetTable("_G")!;
        function.Call(held, "held", new Animal());
        // The state ends before function and held do: both are disposed at the end of the method,
        // and StepLate is also called on the ended state.
        State.Dispose();
        Assert.Equal(0, State.Objects.Count);
        State.StepLate();
    }

    [Fact]
    public void Destroyed_engine_objects_are_nil_and_let_go()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        State.BeginModule("VeltEngine");
        State.RegisterType(typeof(Scenode));
        State.EndModule();
        Run("node = VeltEngine.Scenode.New('lamp')");
        var node = Eval<Scenode>("return node")!;
        Assert.Equal("lamp", node.Name);
        VeltObject.DestroyImmediate(node);
        using var type = State.GetFunction("type")!;
        // The C# object still exists, but a destroyed engine object arrives in a script as nil.
        Assert.Equal("nil", type.Invoke<Scenode, string>(node));
        // The late steps give the state time to let go of the destroyed node; the script's old
        // global then raises an error instead of giving a name.
        for (var i = 0; i < 100; i++)
            State.StepLate();
        Assert.Contains("released object", Assert.Throws<LuaScriptException>(() => Run("return node.Name")).Message);
        EngineHost.Stop();
    }

    [Fact]
    public void Scripts_call_what_the_engine_calls_in_each_frame_and_what_hides_that()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        State.RegisterType(typeof(Lamp));
        State.RegisterType(typeof(Clock));
        var node = new Scenode("node");
        var (lamp, clock) = (node.AddComponent<Lamp>(), node.AddComponent<Clock>());
        // One frame gives Lamp 1 and Clock 0; one script call on each then adds 1 to both.
        EngineHost.Step(0.1f);
        Assert.Equal((1, 0), (lamp.Frames, clock.Frames));
        Run("function update(it) it:Update() end");
        using var update = State.GetFunction("update")!;
        update.Call(lamp);
        update.Call(clock);
        Assert.Equal((2, 1), (lamp.Frames, clock.Frames));
        EngineHost.Stop();
    }

    [Fact]
    public void Callbacks_release_their_function_after_they_were_collected()
    {
        // The table holds its value weakly, so after the script ends the function lives only
        // through the delegate in Kept.
        Run("weak = setmetatable({}, { __mode = 'v' }) do local f = function() return weak end weak[1] = f Zoo.Tools.Keep(f) end");
        Collect();
        Assert.Equal("function", Eval<string>("return type(weak[1])"));
        Tools.Kept = null;
        Collect();
        Assert.Equal("nil", Eval<string>("return type(weak[1])"));
        State.RefreshDelegates();
    }

    [Fact]
    public void A_lazy_type_is_registered_by_its_first_require()
    {
        State.PreloadLazy("Zoo.Dog", typeof(Dog));
        // Before the first require the type is nil. Afterwards both requires and Zoo.Dog give one
        // and the same value, and Age is now readable, which joins to nil, 3 and true.
        Assert.Equal("nil3true", Eval<string>("local before = type(Zoo.Dog) local Dog = require 'Zoo.Dog' return before .. Dog.New().Age .. tostring(Dog == require 'Zoo.Dog' and Dog == Zoo.Dog)"));
    }

    /// <summary>
    /// Built-in types go by their C# keyword and byte[] becomes bytes; other arguments carry their
    /// namespace and outer class, joined by underscores. The outermost generic type has no
    /// namespace.
    /// </summary>
    [Theory]
    [InlineData(typeof(List<int>), "List_int")]
    [InlineData(typeof(Action<ulong, uint, string, byte[], bool>), "Action_ulong_uint_string_bytes_bool")]
    [InlineData(typeof(List<Vector3>), "List_VeltEngine_Vector3")]
    [InlineData(typeof(List<List<int>>), "List_System_Collections_Generic_List_int")]
    [InlineData(typeof(Action), "Action")]
    [InlineData(typeof(Func<Animal, bool>), "Func_Script_Tests_BindingTests_Animal_bool")]
    public void Generic_types_are_named_with_their_arguments(Type type, string name) => Assert.Equal(name, TypeNames.Of(type));

    /// <summary>
    /// Frees what either side has let go. One round may not be enough: once .NET has found a
    /// delegate dead, CollectReferences can release its Lua function, which Lua's collector then
    /// frees in the next round.
    /// </summary>
    void Collect()
    {
        for (var i = 0; i < 3; i++)
        {
            State.Gc(2, 0);
            GC.Collect();
            GC.WaitForPendingFinalizers();
            State.CollectReferences();
        }
    }
}
