/*
 * Receives an error's text and code with the client handle it concerns.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine.Net;

public delegate void ErrorCallback(string text, int code, nint client);
