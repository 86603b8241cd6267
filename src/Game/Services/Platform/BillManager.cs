namespace Quillmark;

using System.Text.Json;

/// <summary>Keeps receipts of purchases until the server has confirmed them, whatever happens in between.</summary>
public static class BillManager
{
    /// <summary>Lists what was reported before anybody had logged in.</summary>
    const string EarlyKey = "EarlyReceipts";

    public sealed record BillData(int type, string? billData, string? orderid, string? key);

    /// <summary>By the preference that holds each: as a rule the receipt's own id.</summary>
    static readonly OrderedDictionary<string, BillData> bills = [];

    static BillManager() => World.OnReset(static () =>
    {
        bills.Clear();
        BILL_KEY = "";
    });

    /// <summary>Preference that lists the pending receipts of one account on one server.</summary>
    public static string BILL_KEY { get; private set; } = "";

    /// <summary>After the login: what is still pending is sent again. Early receipts belong to whoever logs in now.</summary>
    public static void Init(int serverID, int userID)
    {
        BILL_KEY = $"{serverID}|{userID}";
        bills.Clear();
        foreach (var place in $"{Preferences.GetString(BILL_KEY)};{Preferences.GetString(EarlyKey)}".Split(';', StringSplitOptions.RemoveEmptyEntries))
            if (Read(place) is { } bill)
                bills[place] = bill;
            else
                Log.Error($"The receipt {place} can't be read");
        if (Preferences.Has(EarlyKey))
        {
            Preferences.Delete(EarlyKey);
            SaveList();
        }
        foreach (var bill in bills.Values.ToArray())
            Send(bill);
    }

    /// <summary>Stored first, then sent: a break in between costs nobody a purchase.</summary>
    public static void ReceiveBill(string billID, int type, string? billData, string? orderid, string? key)
    {
        var (place, bill) = (KeyOf(billID), new BillData(type, billData, orderid, key));
        if (bills.TryAdd(place, bill))
        {
            Preferences.Set(place, JsonSerializer.Serialize(bill));
            SaveList();
        }
        else
            Log.Error("AddBill Error! billID : " + billID);
        Send(bill);
    }

    public static void FinishBill(string billID)
    {
        var place = KeyOf(billID);
        if (!bills.Remove(place))
            return;
        Preferences.Delete(place);
        SaveList();
    }

    /// <summary>An id that can't stand in the list, or is another preference's name, gets a name of its own.</summary>
    static string KeyOf(string billID) =>
        billID == "" || billID.Contains(';') || billID == BILL_KEY || billID == EarlyKey || Preferences.Has(billID) && Read(billID) == null
            ? "Receipt " + Uri.EscapeDataString(billID) : billID;

    static void Send(BillData bill) =>
        Scripts.Tell("Network.SendReceiptValidating", bill.type, bill.billData, bill.orderid, bill.key);

    static void SaveList()
    {
        Preferences.Set(BILL_KEY != "" ? BILL_KEY : EarlyKey, string.Join(';', bills.Keys));
        Preferences.Save();
    }

    static BillData? Read(string place)
    {
        try
        {
            return JsonSerializer.Deserialize<BillData>(Preferences.GetString(place));
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
