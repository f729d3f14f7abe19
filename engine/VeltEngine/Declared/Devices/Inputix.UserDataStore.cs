/*
 * Serves as a base for storing input settings. The bodies are empty, so a subclass supplies
 * saving, loading and its reactions before and after a controller disconnects.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public abstract class UserDataStore : VeltBehaviour { public virtual void Save() { } public virtual void Load() { } protected virtual void OnInitialize() { } protected virtual void OnControllerConnected(ControllerIdentifier c) { } protected virtual void OnControllerPreDisconnect(ControllerIdentifier c) { } protected virtual void OnControllerDisconnected(ControllerIdentifier c) { } }
