/*
 * Checks when a ZMonoSingleton is created, rejected as a duplicate and torn down. Each test has
 * its own Manager type, which counts Init and UnInit, so no test meets the instance of another.
 * The engine is started before and stopped after each test.
 */
using DAraz;
using VeltEngine;

namespace Core.Tests;

[Collection("Engine")]   // there is one engine in the process
public sealed class MonoSingletonTests : IDisposable
{
    class Manager<T> : ZMonoSingleton<T> where T : Manager<T>
    {
        public int Inits, UnInits;

        public override bool Init()
        {
            Inits++;
            return base.Init();
        }

        public override void UnInit()
        {
            UnInits++;
            base.UnInit();
        }
    }

    sealed class Made : Manager<Made>;

    sealed class Placed : Manager<Placed>;

    sealed class Late : Manager<Late>;

    public MonoSingletonTests() => EngineHost.Start(new HostOptions { Headless = true });

    /// <summary>
    /// In the quitting test this is the second Stop in a row, so stopping twice has to be harmless.
    /// </summary>
    public void Dispose() => EngineHost.Stop();

    [Fact]
    public void It_is_made_on_first_use_and_again_once_destroyed()
    {
        var first = Made.Instance!;
        Assert.Equal(typeof(Made).FullName, first.Scenode.Name);
        Assert.Same(first, Made.Instance);
        VeltObject.DestroyImmediate(first.Scenode);
        Assert.Equal((1, 1, false), (first.Inits, first.UnInits, Made.IsInitialized));
        Assert.NotSame(first, Made.Instance);
        Assert.True(Made.IsInitialized);
    }

    [Fact]
    public void A_second_one_destroys_itself()
    {
        var first = new Scenode("first").AddComponent<Placed>();
        var second = new Scenode("second").AddComponent<Placed>();
        Assert.Same(first, Placed.Instance);
        // The reference itself is not null; a destroyed engine object converts to false. It was
        // rejected before Init, hence its count of 0.
        Assert.False(second);
        Assert.Equal((1, 0), (first.Inits, second.Inits));
    }

    [Fact]
    public void None_is_made_while_the_application_quits()
    {
        var last = Late.Instance!;
        EngineHost.Stop();
        Assert.False(last);
        // Asking again after the stop must not create a new instance.
        Assert.False(Late.Instance);
    }
}
