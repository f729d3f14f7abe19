/*
 * Base for proxies: the constructor's interface name is kept and exposed read-only.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine.Platform;

public abstract class PlatformProxy(string interfaceName) { public string InterfaceName => interfaceName; }
