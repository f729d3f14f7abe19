/*
 * Gives subclasses paired hooks to install and remove I/O; both do nothing here.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public class SoundStart : VeltBehaviour { protected virtual void InstallIo() { } protected virtual void RemoveIo() { } }
