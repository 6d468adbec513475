// Shows a web page that belongs to the game, in a window and a process of its own: whatever a page does, the
// game plays on. It gets no files, and only pages from the web or from the game.
//
// Started by engine/services/PageView.cpp, and talks with it by lines of JSON. In: {"page": html}, {"url": …},
// {"show": true or false}, {"script": text, "id": number}. Out: {"event": "loadStart", "loadFinish", "show",
// "hide", "message", "progress" or "result", …}. It ends with the game.

#include <gio/gunixinputstream.h>
#include <gtk/gtk.h>
#include <unistd.h>
#include <webkit2/webkit2.h>

#include <cstring>
#include <string>
#include <utility>
#include <vector>

#include "engine/storage/Json.h"

namespace {

constexpr char kScheme[] = "tunefray:";

GtkWidget* window;
WebKitWebView* view;

void Tell(const char* event, std::vector<JsonMember> facts = {}) {
  facts.push_back({"event", event});
  const std::string text = Json::Object(std::move(facts)).Print() + "\n";
  if (write(STDOUT_FILENO, text.data(), text.size()) < 0) gtk_main_quit();  // the game is gone
}

void OnLoadChanged(WebKitWebView*, WebKitLoadEvent event, gpointer) {
  if (event == WEBKIT_LOAD_STARTED) Tell("loadStart");
  if (event == WEBKIT_LOAD_FINISHED) Tell("loadFinish", {{"error", ""}});
}

gboolean OnLoadFailed(WebKitWebView*, WebKitLoadEvent, char*, GError* error, gpointer) {
  if (!g_error_matches(error, WEBKIT_POLICY_ERROR,
                       WEBKIT_POLICY_ERROR_FRAME_LOAD_INTERRUPTED_BY_POLICY_CHANGE))
    Tell("loadFinish", {{"error", error->message}});
  return TRUE;
}

void OnProgress(WebKitWebView* page, GParamSpec*, gpointer) {
  Tell("progress", {{"value", webkit_web_view_get_estimated_load_progress(page)}});
}

// Addresses of the game's own scheme are messages to it.
gboolean OnDecide(WebKitWebView*, WebKitPolicyDecision* decision, WebKitPolicyDecisionType type, gpointer) {
  if (type == WEBKIT_POLICY_DECISION_TYPE_RESPONSE) return FALSE;
  auto* action =
      webkit_navigation_policy_decision_get_navigation_action(WEBKIT_NAVIGATION_POLICY_DECISION(decision));
  const char* address = webkit_uri_request_get_uri(webkit_navigation_action_get_request(action));
  if (!strncmp(address, kScheme, strlen(kScheme))) Tell("message", {{"url", address}});
  const bool isPage = !strncmp(address, "https:", 6) || !strncmp(address, "about:", 6);
  if (isPage && type == WEBKIT_POLICY_DECISION_TYPE_NAVIGATION_ACTION) return FALSE;
  webkit_policy_decision_ignore(decision);
  return TRUE;
}

gboolean OnClose(GtkWidget* closed, GdkEvent*, gpointer) {
  gtk_widget_hide(closed);
  Tell("hide");
  return TRUE;
}

void OnScriptDone(GObject*, GAsyncResult* result, gpointer id) {
  GError* failure = nullptr;
  JSCValue* value = webkit_web_view_evaluate_javascript_finish(view, result, &failure);
  char* text = value ? jsc_value_to_string(value) : nullptr;
  const char* problem = failure ? failure->message : "";
  Tell("result", {{"id", GPOINTER_TO_INT(id)}, {"value", text ? text : ""}, {"error", problem}});
  g_free(text);
  if (value) g_object_unref(value);
  g_clear_error(&failure);
}

void Obey(const Json& order) {
  if (order.Has("page")) webkit_web_view_load_html(view, order["page"].AsText().c_str(), nullptr);
  if (order.Has("url")) webkit_web_view_load_uri(view, order["url"].AsText().c_str());
  if (order.Has("script"))
    webkit_web_view_evaluate_javascript(view, order["script"].AsText().c_str(), -1, nullptr, nullptr, nullptr,
                                        OnScriptDone, GINT_TO_POINTER(order["id"].AsInt()));
  if (!order.Has("show")) return;
  if (order["show"].AsBool()) {
    gtk_widget_show_all(window);
    gtk_window_present(GTK_WINDOW(window));
    Tell("show");
  } else if (gtk_widget_get_visible(window)) {
    OnClose(window, nullptr, nullptr);
  }
}

void ReadNext(GDataInputStream* orders);
void OnLine(GObject* orders, GAsyncResult* result, gpointer) {
  char* line = g_data_input_stream_read_line_finish(G_DATA_INPUT_STREAM(orders), result, nullptr, nullptr);
  if (!line) {  // the game is done with it; a busy page would go on for seconds, and then crash
    webkit_web_view_terminate_web_process(view);
    return gtk_main_quit();
  }
  Obey(Json::Parse(line));
  g_free(line);
  ReadNext(G_DATA_INPUT_STREAM(orders));
}
void ReadNext(GDataInputStream* orders) {
  g_data_input_stream_read_line_async(orders, G_PRIORITY_DEFAULT, nullptr, OnLine, nullptr);
}

}  // namespace

int main(int count, char** arguments) {
  gtk_init(&count, &arguments);
  window = gtk_window_new(GTK_WINDOW_TOPLEVEL);
  gtk_window_set_title(GTK_WINDOW(window), "Tunefray");
  gtk_window_set_default_size(GTK_WINDOW(window), 960, 540);
  // Nothing of it stays when the page is closed.
  WebKitWebContext* context = webkit_web_context_new_ephemeral();
  view = WEBKIT_WEB_VIEW(webkit_web_view_new_with_context(context));
  WebKitSettings* settings = webkit_web_view_get_settings(view);
  webkit_settings_set_allow_file_access_from_file_urls(settings, FALSE);
  webkit_settings_set_allow_universal_access_from_file_urls(settings, FALSE);
  webkit_settings_set_javascript_can_open_windows_automatically(settings, FALSE);
  gtk_container_add(GTK_CONTAINER(window), GTK_WIDGET(view));
  g_signal_connect(window, "delete-event", G_CALLBACK(OnClose), nullptr);
  g_signal_connect(view, "load-changed", G_CALLBACK(OnLoadChanged), nullptr);
  g_signal_connect(view, "load-failed", G_CALLBACK(OnLoadFailed), nullptr);
  g_signal_connect(view, "decide-policy", G_CALLBACK(OnDecide), nullptr);
  g_signal_connect(view, "notify::estimated-load-progress", G_CALLBACK(OnProgress), nullptr);
  // What draws the page is a process of its own. Without it the window would stand still for good.
  g_signal_connect(view, "web-process-terminated", G_CALLBACK(gtk_main_quit), nullptr);

  GInputStream* input = g_unix_input_stream_new(STDIN_FILENO, FALSE);
  ReadNext(g_data_input_stream_new(input));
  gtk_main();
}
