/*
 * Checks how the container makes objects, shares them between scopes, starts and ends them, and
 * reports what it cannot make. Tests call Build with a callback that registers classes, optionally
 * below a parent scope, and then resolve from the result. The small nested classes are the
 * material: some tell their names, some write their life into the static events list, and some
 * cannot be made. The last test adds the message broker, which is reached through a child scope
 * and through the global access.
 */
using Tiderun;
using Tiderun.Container;
using VeltEngine.Container;

namespace Engine.Tests.Container;

public class ContainerTests
{
    interface IPart { string Name { get; } }
    sealed class First : IPart { public string Name => "first"; }
    sealed class Second : IPart { public string Name => "second"; }

    class Assembly(IEnumerable<IPart> all, IReadOnlyList<IPart> list, IPart last, IObjectResolver scope)
    {
        /// <summary>
        /// Strings the three ways of asking together: the sequence, the list, and the single part,
        /// which is the last one registered.
        /// </summary>
        public string Names => string.Join(",", all.Concat(list).Append(last).Select(p => p.Name));
        public IObjectResolver Scope => scope;
        /// <summary>
        /// Inherited by Derived, the class that is registered, and with a private setter, so the
        /// container must look through base classes to fill it.
        /// </summary>
        [Inject] protected First? Base { get; private set; }
        public First? Injected => Base;
    }

    sealed class Derived(IEnumerable<IPart> all, IReadOnlyList<IPart> list, IPart last, IObjectResolver scope) : Assembly(all, list, last, scope);

    static IObjectResolver Build(Action<ContainerBuilder> configure, IObjectResolver? parent = null)
    {
        var builder = new ContainerBuilder();
        configure(builder);
        return builder.Build(parent);
    }

    [Fact]
    public void Arguments_get_all_registrations_in_order_or_the_last_one_and_properties_are_filled()
    {
        using var scope = Build(b =>
        {
            // Registered without any As, so it is found under its own type.
            b.Register(typeof(Derived), Lifetime.Singleton);
            b.Register(typeof(First), Lifetime.Singleton).AsSelf().AsInterfaces();
            b.RegisterInstance(new Second()).As(typeof(IPart));
        });
        var made = scope.Resolve<Derived>();
        // The sequence and the list each give first,second, and the single argument gives second.
        Assert.Equal("first,second,first,second,second", made.Names);
        Assert.Same(scope.Resolve<First>(), made.Injected);
        Assert.Same(scope, made.Scope);
        Assert.Same(made, scope.GetService(typeof(Derived)));
        // As replaces the class's own type: the instance is found as IPart but not as Second.
        Assert.False(scope.TryResolve(typeof(Second), out _));
        // A sequence of something nobody registered is empty, not an error.
        Assert.Empty(scope.Resolve<IEnumerable<string>>());
    }

    [Theory]
    [InlineData(Lifetime.Singleton, true, true)]
    [InlineData(Lifetime.Scoped, true, false)]
    [InlineData(Lifetime.Transient, false, false)]
    public void Lifetimes_decide_who_shares_an_object(Lifetime life, bool sameInScope, bool sameInChild)
    {
        using var game = Build(b => b.Register(typeof(First), life).AsInterfaces());
        using var scene = Build(b => b.RegisterInstance(new Second()).As(typeof(IPart)), game);
        Assert.Equal(sameInScope, game.Resolve<IPart>() == game.Resolve<IPart>());
        var seen = scene.Resolve<IEnumerable<IPart>>().ToArray();
        // A child lists the parent's registrations before its own.
        Assert.Equal(["first", "second"], seen.Select(p => p.Name));
        // seen[0] was resolved through the child. A singleton is the parent's very object, while a
        // scoped one is made anew for the child.
        Assert.Equal(sameInChild, game.Resolve<IPart>() == seen[0]);
        // For a single part the child's own registration wins over the parent's.
        Assert.IsType<Second>(scene.Resolve<IPart>());
    }

    /// <summary>
    /// Static because the container makes the services, and they have no way to the test instance.
    /// A test has to clear it first.
    /// </summary>
    static readonly List<string> events = [];

    class Service : IInitializable, IDisposable
    {
        readonly string name;
        protected Service(string name) => events.Add("make " + (this.name = name));
        public void Initialize() => events.Add("start " + name);
        public void Dispose() => events.Add("end " + name);
    }

    interface IEarly;
    /// <summary>
    /// Needs IEarly in its constructor, so early is made first although late is registered first.
    /// </summary>
    sealed class Late(IEarly early) : Service("late") { public IEarly Early => early; }
    sealed class Early() : Service("early"), IEarly;
    /// <summary>
    /// Has nothing to initialize, so the build does not make it; "make idle" in the events would
    /// show that it did.
    /// </summary>
    sealed class Idle : IDisposable, IPart { public string Name => "idle"; public Idle() => events.Add("make idle"); public void Dispose() => events.Add("end idle"); }

    [Fact]
    public void A_scope_starts_after_its_callbacks_and_ends_in_reverse()
    {
        events.Clear();
        var scope = Build(b =>
        {
            b.RegisterEntryPoint<Late>();
            b.RegisterEntryPoint<Early>();
            b.RegisterEntryPoint<Idle>();
            b.OnBuilt(_ => events.Add("built 1"));
            b.OnBuilt(_ => events.Add("built 2"));
        });
        // Making follows the dependencies, starting follows the registrations: late was registered
        // first and starts first. Both come after the callbacks.
        Assert.Equal(["built 1", "built 2", "make early", "make late", "start late", "start early"], events);
        Assert.True(scope.TryResolve(typeof(Late), out _));

        var child = Build(_ => { }, scope);
        // Unlike the parts above, disposables of the parent are not listed in the child, which
        // must not end what it does not own.
        Assert.Empty(child.Resolve<IEnumerable<IDisposable>>());
        Assert.Equal([typeof(Late), typeof(Early)], scope.Resolve<IEnumerable<IDisposable>>().Select(d => d.GetType()));

        events.Clear();
        child.Dispose();
        scope.Dispose();
        scope.Dispose();
        // Ending reverses the order of making, so late goes before the early it uses. The second
        // Dispose of the scope adds nothing.
        Assert.Equal(["end late", "end early"], events);
        Assert.Throws<ObjectDisposedException>(() => scope.Resolve<IPart>());
    }

    sealed class Chicken(Egg egg) { public Egg Egg => egg; }
    sealed class Egg(Chicken chicken) { public Chicken Chicken => chicken; }
    sealed class Hungry(IPart food) { public IPart Food => food; }
    /// <summary>
    /// The default value makes the part optional, where the same parameter in Hungry is required.
    /// </summary>
    sealed class Modest(IPart? food = null) { public IPart? Food => food; }
    sealed class Torn { public Torn() { } public Torn(int _) { } }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_a_parameter_with_a_default_asks_for_may_be_missing(bool isThere)
    {
        using var scope = Build(b =>
        {
            b.Register(typeof(Modest), Lifetime.Singleton);
            if (isThere)
                b.Register(typeof(First), Lifetime.Singleton).As(typeof(IPart));
        });
        Assert.Equal(isThere, scope.Resolve<Modest>().Food != null);
    }

    [Theory]
    [InlineData(typeof(Chicken), "Chicken needs itself")]
    [InlineData(typeof(Hungry), "Hungry needs Engine.Tests.Container.ContainerTests+IPart for 'food'")]
    [InlineData(typeof(Torn), "Torn needs exactly one public constructor")]
    [InlineData(typeof(First), "First is not registered")]
    public void A_class_that_cannot_be_made_is_named(Type type, string message)
    {
        using var scope = Build(b =>
        {
            // Registering these classes and building the scope succeeds; the faults show only when
            // one is resolved. Chicken asks for Egg, which asks for Chicken again.
            foreach (var t in new[] { typeof(Chicken), typeof(Egg), typeof(Hungry), typeof(Torn) })
                b.Register(t, Lifetime.Singleton);
        });
        // The second round shows that a failed attempt leaves nothing behind that would change the
        // answer.
        for (var i = 0; i < 2; i++)
            Assert.Contains(message, Assert.Throws<InvalidOperationException>(() => scope.Resolve(type)).Message);
    }

    [Fact]
    public void Both_ends_of_a_broker_are_found_from_child_scopes_and_globally()
    {
        using var game = Build(b =>
        {
            b.RegisterBroker<int>(b.InstallTiderun());
            // Hands the finished container to the global access; before the scope is built there
            // is none to hand over.
            b.OnBuilt(GlobalBroker.SetProvider);
        });
        using var scene = Build(_ => { }, game);
        var heard = 0;
        // Subscribed through the child and published globally: the sum reaches 3 only if both ends
        // belong to the same channel.
        scene.Resolve<ISubscriber<int>>().Subscribe(message => heard += message);
        GlobalBroker.GetPublisher<int>().Publish(3);
        Assert.Equal(3, heard);
        Assert.Contains("System.String", Assert.Throws<InvalidOperationException>(GlobalBroker.GetPublisher<string>).Message);
    }
}
