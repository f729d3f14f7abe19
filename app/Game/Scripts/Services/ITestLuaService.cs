using Orvex.ZGame.DI;

namespace Orvex.ZGame.Pure;

/// <summary>Lets a script see whether it reaches the services at all.</summary>
[ExportServiceToLua("TestLuaService")]
public interface ITestLuaService
{
    int Value { get; }
}
