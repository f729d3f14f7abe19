/*
 * Shape of the error callbacks that TCP and UDP clients accept.
 */
namespace VeltEngine.Net;

public delegate void ErrorCallback(string text, int code, nint client);
