/*
 * Loads and unloads sound banks by name; Load returns its Result directly, while LoadAsync reports
 * through the callback.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public static class BankManager { public static Result Load(string bank) => throw null!; public static void LoadAsync(string bank, CallbackManager.BankCallback done) => throw null!; public static void Unload(string bank) => throw null!; }
