/*
 * Names Android permissions by their full strings and gives the types that report how a request
 * for them ended. The constants serve as keys throughout: the player's answers are stored under
 * them, and InWords turns them into words for the question and the settings page. InWords first
 * looks for a text under the full string, and only without one cuts the prefix and the
 * underscores.
 */
namespace Klavern.PublisherSdk;

/// <summary>The permissions that a game can ask for.</summary>
public static class AndroidPermissions
{
    public const string Prefix = "android.permission.";

    /// <summary>
    /// The constant's own name becomes part of its value, here "android.permission.READ_CALENDAR".
    /// Renaming a constant therefore changes the string, and an answer stored under the old one is
    /// no longer found.
    /// </summary>
    public const string READ_CALENDAR = Prefix + nameof(READ_CALENDAR);
    public const string WRITE_CALENDAR = Prefix + nameof(WRITE_CALENDAR);
    public const string CAMERA = Prefix + nameof(CAMERA);
    public const string READ_CONTACTS = Prefix + nameof(READ_CONTACTS);
    public const string WRITE_CONTACTS = Prefix + nameof(WRITE_CONTACTS);
    public const string GET_ACCOUNTS = Prefix + nameof(GET_ACCOUNTS);
    public const string ACCESS_FINE_LOCATION = Prefix + nameof(ACCESS_FINE_LOCATION);
    public const string ACCESS_COARSE_LOCATION = Prefix + nameof(ACCESS_COARSE_LOCATION);
    public const string RECORD_AUDIO = Prefix + nameof(RECORD_AUDIO);
    public const string READ_PHONE_STATE = Prefix + nameof(READ_PHONE_STATE);
    public const string CALL_PHONE = Prefix + nameof(CALL_PHONE);
    public const string READ_CALL_LOG = Prefix + nameof(READ_CALL_LOG);
    public const string WRITE_CALL_LOG = Prefix + nameof(WRITE_CALL_LOG);
    public const string ADD_VOICEMAIL = Prefix + nameof(ADD_VOICEMAIL);
    public const string USE_SIP = Prefix + nameof(USE_SIP);
    public const string PROCESS_OUTGOING_CALLS = Prefix + nameof(PROCESS_OUTGOING_CALLS);
    public const string BODY_SENSORS = Prefix + nameof(BODY_SENSORS);
    public const string SEND_SMS = Prefix + nameof(SEND_SMS);
    public const string RECEIVE_SMS = Prefix + nameof(RECEIVE_SMS);
    public const string READ_SMS = Prefix + nameof(READ_SMS);
    public const string RECEIVE_WAP_PUSH = Prefix + nameof(RECEIVE_WAP_PUSH);
    public const string RECEIVE_MMS = Prefix + nameof(RECEIVE_MMS);
    public const string READ_EXTERNAL_STORAGE = Prefix + nameof(READ_EXTERNAL_STORAGE);
    public const string WRITE_EXTERNAL_STORAGE = Prefix + nameof(WRITE_EXTERNAL_STORAGE);

    /// <summary>For a question: the game's text for it, else its name, such as "read calendar".</summary>
    internal static string InWords(string permission) =>
        Engine.TextSource.Lookup(permission) ?? permission.Replace(Prefix, "").Replace('_', ' ').ToLowerInvariant();
}

public enum AndroidPermissionStatusResponse
{
    /// <summary>
    /// Only the first value is set, so the others count on from it: granted is 0, rationale 1, can
    /// request 2. Inserting a value in between shifts those after it.
    /// </summary>
    PLATFORM_NOT_SUPPORTED = -1, PERMISSION_RESPONSE_GRANTED, PERMISSION_RESPONSE_PROVIDE_RATIONALE, PERMISSION_RESPONSE_CAN_REQUEST,
}

/// <summary>
/// Granted follows -1 and is therefore 0, which is also the enum's default.
/// </summary>
public enum NativeAndroidPermissionStatus { PERMISSION_DENIED = -1, PERMISSION_GRANTED }

/// <summary>
/// NeverAskAgain has meaning only beside a denied status; a granted result carries false.
/// </summary>
public sealed record AndroidPermissionRequestResult(string Permission, NativeAndroidPermissionStatus Status, bool NeverAskAgain);
