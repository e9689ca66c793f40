/*
 * Reads one clan from the server's answer into a summary and four lists. UserClanData starts with
 * a null answer, so the readers must bear one.
 */
using System.Text.Json.Nodes;
using QMNet;
using Tasks;

namespace UI.Clans;

/// <summary>All that a clan tells of itself.</summary>
public sealed class ClanGeneralData(JsonNode? json)
{
    /// <summary>
    /// The level is fixed at 1. The member count is taken once, so whoever changes MembersData has
    /// to renew it, as UserClanData does.
    /// </summary>
    public ClanSimpleInfoData Info { get; set; } = new(
        json.Text("id"), json.Text("title"), json.Text("description"), 1, json.Items("members").Count, json.Int("capacity"),
        json.Long("created"), json.Int("maxGreetings"), json.Bool("isAutoAccept"));

    public List<ClanMemberData> MembersData { get; } =
        [.. json.Items("members").Select(member => new ClanMemberData(new ClanRequestData(member.Child("hero")), member.Text("roleId")))];
    public List<ClanRequestData> RequestsData { get; } = [.. json.Items("requests").Select(request => new ClanRequestData(request.Child("hero")))];
    public List<Greeting> Greetings { get; } = [.. json.Items("greetings").Select(greeting => new Greeting(greeting))];
    public List<ClanTask> Tasks { get; } = [.. json.Items("tasks").Select(ClanTaskFactory.ConstructTask)];
}
