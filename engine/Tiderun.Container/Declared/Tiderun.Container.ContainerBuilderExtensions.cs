/*
 * Signatures only, to compile against: both bodies throw when called, so nothing gets registered
 * here.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
using VeltEngine.Container;
namespace Tiderun.Container;

public static class ContainerBuilderExtensions
{
    public static TiderunOptions InstallTiderun(this IContainerBuilder b) => throw null!;
    public static void RegisterBroker<T>(this IContainerBuilder b, TiderunOptions o) => throw null!;
}
