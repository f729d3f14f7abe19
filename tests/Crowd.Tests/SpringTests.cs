/*
 * Lets a chain of three spring bones come to rest, then moves its body far away at once and checks
 * that the chain goes along instead of trailing behind.
 */
using Orvex.ZGame;

namespace Crowd.Tests;

public class SpringTests
{
    [Fact]
    public void Hair_comes_along_when_its_body_is_put_somewhere_else()
    {
        var chain = new SpringChain { Weight = 1, Force = Vector3.Up * -0.001f };
        SpringBone[] bones = [Bone(-1), Bone(0), Bone(1)];
        // 200 steps of a sixtieth make over three seconds, enough to settle.
        for (var i = 0; i < 200; i++)
            Step(Vector3.Zero);
        var (hanging, away) = (bones[2].Position, new Vector3(30, 0, 40));
        for (var i = 0; i < 5; i++)
        {
            Step(away);
            // Holds from the first step after the jump of 50, not just once the chain has calmed
            // down.
            Assert.InRange((bones[2].Position - hanging - away).Length, 0, 0.01f);
        }

        void Step(Vector3 place)
        {
            // Begin tells the chain where its body is, so it has to come before Swing.
            chain.Begin(bones, place, place, Quaternion.Identity, 1);
            chain.Swing(1 / 60f, bones, []);
        }

        static SpringBone Bone(int parent) => new() { Parent = parent, LocalPosition = Vector3.Right * 0.1f, LocalRotation = Quaternion.Identity, Damping = 0.2f };
    }
}
