add_custom_target(content ALL)
add_custom_target(check_content)
