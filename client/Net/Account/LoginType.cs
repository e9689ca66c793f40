/*
 * Turns a login type into its stored text and back; a new type needs an arm in both switches, or
 * it is stored and read as Anonymous.
 */
namespace QMNet.Authorization;

public enum LoginType { Anonymous, VK, Firebase, Parse }

public static class LoginTypeExtension
{
    public static string ToText(this LoginType type) => type switch
    {
        LoginType.VK => "vk",
        LoginType.Firebase => "firebase",
        LoginType.Parse => "parse",
        _ => "anonymous",
    };

    public static LoginType ToLoginType(this string? text) => text switch
    {
        "vk" => LoginType.VK,
        "firebase" => LoginType.Firebase,
        "parse" => LoginType.Parse,
        _ => LoginType.Anonymous,
    };
}
