/*
 * Checks how GameDrivers treats a manager that throws. Make registers three managers that write
 * each call into one shared list, the middle one failing at a chosen call. The list then shows who
 * was still reached: all of them in updates and at the end, but nobody after the failing one in a
 * start or sign-in.
 */
using DAraz.Interface;
using Orvex.Core;

namespace Client.Tests;

public sealed class GameDriversTests
{
    readonly List<string> calls = [];

    sealed class Manager(string name, List<string> calls, string broken = "") : ILifecycle, IUpdate, ILoginLogout
    {
        void Call(string what)
        {
            // Noted before it throws, so the failing manager is in the list too.
            calls.Add(name + what);
            if (what == broken)
                throw new InvalidOperationException(name);
        }

        public void Init() => Call(" starts");
        public void UnInit() => Call(" ends");
        public void Update(float deltaTime) => Call(" updates");
        public void OnLogin() => Call(" signs in");
        public void OnLogout() => Call(" signs out");
    }

    /// <summary>
    /// The text must equal the one passed to Call, leading space included. With the failure in the
    /// middle, one manager comes before it and one after.
    /// </summary>
    GameDrivers Make(string broken)
    {
        var drivers = new GameDrivers();
        drivers.Add(new Manager("a", calls));
        drivers.Add(new Manager("b", calls, broken));
        drivers.Add(new Manager("c", calls));
        return drivers;
    }

    [Fact]
    public void A_manager_that_fails_in_a_frame_or_at_the_end_keeps_the_others_from_nothing()
    {
        Make(" updates").Update(0.1f);
        Make(" ends").UnInit();
        // Updates run in the order of registration, endings in reverse.
        Assert.Equal(["a updates", "b updates", "c updates", "c ends", "b ends", "a ends"], calls);
    }

    [Fact]
    public void A_start_or_sign_in_that_fails_stops_there_and_is_known_to_the_caller()
    {
        Assert.Throws<InvalidOperationException>(() => Make(" starts").Init());
        Assert.Throws<InvalidOperationException>(() => Make(" signs in").OnLogin());
        Assert.Equal(["a starts", "b starts", "a signs in", "b signs in"], calls);
    }
}
