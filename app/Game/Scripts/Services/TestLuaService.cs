/*
 * Answers with a fixed number, which a script can compare with what it receives.
 */
using Orvex.ZGame.DI;

namespace Orvex.ZGame.Pure;

[RegisterService]
public sealed class TestLuaService : ITestLuaService
{
    public int Value => 999;
}
