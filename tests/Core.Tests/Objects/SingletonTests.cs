/*
 * Checks that ZSingleton creates one instance under contention, accepts an installed one once and
 * recovers from a failed constructor. Each test uses its own Manager type, because the instance is
 * static and stays for the rest of the process.
 */
using DAraz;
using DAraz.Interface;

namespace Core.Tests;

public class SingletonTests
{
    abstract class Manager<T> : ZSingleton<T>, ILifecycle where T : class, ILifecycle, new()
    {
        public void Init()
        {
        }

        public void UnInit()
        {
        }
    }

    sealed class Raced : Manager<Raced>
    {
        public static int Made;

        public Raced()
        {
            Interlocked.Increment(ref Made);
            // Keeps the constructor busy long enough for the other threads to ask while the first
            // is still inside it.
            Thread.Sleep(20);
        }
    }

    sealed class Installed : Manager<Installed>;

    sealed class Failing : Manager<Failing>
    {
        public static bool Fails = true;

        public Failing()
        {
            if (Fails)
                throw new InvalidOperationException();
        }
    }

    [Fact]
    public void Racing_threads_get_the_same_instance()
    {
        var found = new Raced[4];
        var threads = found.Select((_, i) => new Thread(() => found[i] = Raced.Instance)).ToList();
        threads.ForEach(t => t.Start());
        threads.ForEach(t => t.Join());

        Assert.Equal(1, Raced.Made);
        Assert.All(found, f => Assert.Same(Raced.Instance, f));
    }

    [Fact]
    public void The_first_installed_instance_stays()
    {
        // Constructing an object does not register it; only Install or Instance does.
        var first = new Installed();
        Assert.False(Installed.IsCreated);
        Assert.True(Installed.Install(first));
        Assert.False(Installed.Install(new Installed()));
        Assert.True(Installed.IsCreated);
        Assert.Same(first, Installed.Instance);
    }

    [Fact]
    public void A_constructor_that_failed_is_tried_again()
    {
        // Throws wants the exact type, so the constructor's exception must arrive unwrapped. The
        // failure must not be remembered either, or the second attempt would fail as well.
        Assert.Throws<InvalidOperationException>(() => Failing.Instance);
        Assert.False(Failing.IsCreated);
        Failing.Fails = false;
        Assert.NotNull(Failing.Instance);
    }
}
