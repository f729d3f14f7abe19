/*
 * Pairs a JSON string with a callback, since Send itself returns nothing.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine.Platform;

public static class DesktopPublisher { public static void Send(string json, Action<string> answer) => throw null!; }
