/*
 * Puts a fake phone library behind the Android bridge and checks what it is told and on which
 * thread its answers are heard. The constructor registers the fake under the names the bridge
 * looks up, and this must come before a bridge is made. Commands land in Library.Heard, and Answer
 * plays the phone by calling the callback that registerHandler stored. Answers wait for
 * EngineHost.Step, which delivers them on the thread that calls it.
 */
using System.Reflection;
using COM.Corvane.SDK;
using VeltEngine;
using VeltEngine.Platform;

namespace Publisher.Tests;

/// <summary>What a phone's library would hear, and how its answers come back.</summary>
public sealed class PhoneBridgeTests : IDisposable
{
    public PhoneBridgeTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        PlatformBridge.Provide(CorvaneBridgeAndroid.BridgeClass, typeof(Library));
        PlatformBridge.Provide(CorvaneBridgeAndroid.ServiceClass, new object());
        PlatformBridge.Provide(CorvaneBridgeAndroid.ServiceImplementation, new object());
        // Present is static, so a fresh library is set here for each test; one left from before
        // would bring its Heard lines along.
        Library.Present = new();
    }

    public void Dispose() => EngineHost.Stop();

    /// <summary>
    /// The bridge knows this class only at run time and finds its members by name, so their
    /// spelling and parameters must stay.
    /// </summary>
    public sealed class Library
    {
        public static Library? Present;

        public readonly List<string> Heard = [];
        public PlatformProxy? Callback;

        public static Library? getInstance() => Present;
        public void init(object activity) => Heard.Add("init");
        public void register(object service, object implementation) => Heard.Add("register");
        public void callHandler(string json) => Heard.Add(json);
        public void registerHandler(string json, PlatformProxy callback) => Callback = callback;
    }

    /// <summary>
    /// The method is not public, hence the reflection. Callback is null until a command with a
    /// callback has been called.
    /// </summary>
    static void Answer(object result) => Library.Present!.Callback!.GetType().GetMethod("onResult", BindingFlags.NonPublic | BindingFlags.Instance)!.Invoke(Library.Present.Callback, [result]);

    [Fact]
    public void Answers_of_any_thread_are_heard_on_the_main_one()
    {
        var bridge = new CorvaneBridgeAndroid();
        bridge.Register(CorvaneBridgeAndroid.ServiceClass, CorvaneBridgeAndroid.ServiceImplementation);
        bridge.Call(new CorvaneCommand.Builder().Method("logout").Build());
        Assert.Equal(["init", "register"], Library.Present!.Heard[..2]);
        Assert.Contains("\"method\":\"logout\"", Library.Present.Heard[2]);

        var thread = 0;
        bridge.Call(new CorvaneCommand.Builder().Method("getDeviceId").CallbackIdRandom().Build(), _ => thread = Environment.CurrentManagedThreadId);
        Task.Run(() => Answer("""{ "code": 0, "content": "x" }""")).Wait();
        // A result that is not text must not throw either.
        Answer(5);
        // Managed thread ids start above 0, so 0 means that the callback has not run yet.
        Assert.Equal(0, thread);
        EngineHost.Step(0.02f);
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
    }

    /// <summary>
    /// There is nothing to assert: the test passes if neither call throws when getInstance gives
    /// null.
    /// </summary>
    [Fact]
    public void A_phone_without_the_library_goes_without()
    {
        Library.Present = null;
        var bridge = new CorvaneBridgeAndroid();
        bridge.Register(CorvaneBridgeAndroid.ServiceClass, CorvaneBridgeAndroid.ServiceImplementation);
        bridge.Call(new CorvaneCommand.Builder().Method("logout").Build());
    }
}
